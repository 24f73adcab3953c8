/*
 * Keeps a copy of the skins' table and finds a decoration's skins by its name, with a null pointer
 * for an unknown one.
 */
#include "data/resources/DecorSkinsContainer.h"

#include "data/config/DataHolder.h"

namespace Tallow {

void DecorSkinsContainer::Init() { _skins = *DataHolder::Instance().TryGetData<DecorSkinsConfig>(); }

const OrderedMap<int, Skin>*
DecorSkinsContainer::GetDecorSkinsByKey(const std::string& decorationName) const {
    const DecorSkinData* decoration = _skins.TryGet(decorationName);
    return decoration ? &decoration->Skins : nullptr;
}

} // namespace Tallow
