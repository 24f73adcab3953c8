#pragma once
#include "data/config/packs/DecorSkinsConfig.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// The skins that decorations can wear.
class DecorSkinsContainer : public NSSingleton<DecorSkinsContainer> {
public:
    void Init();
    const DecorSkinsConfig& DecorSkinsData() const { return _skins; }
    /// None for a decoration without skins.
    const OrderedMap<int, Skin>* GetDecorSkinsByKey(const std::string& decorationName) const;

private:
    DecorSkinsConfig _skins;
};

} // namespace Tallow
