/*
 * Records which skin each decoration wears and which skins are owned. The first map holds the
 * chosen index by decoration, the second holds owned skins by a key of name and index.
 */
#include "data/state/sections/DecorationSkinsData.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/DecorSkinsConfig.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

// Skin 2 of "fountain" gets the key "fountain_2".
static std::string SkinKey(const std::string& name, int skinIndex) {
    return name + "_" + std::to_string(skinIndex);
}

int DecorationSkinsData::GetSkin(const std::string& name) const { return decorations.ValueOr(name, 0); }

bool DecorationSkinsData::IsSkinAvailable(const std::string& name, int skinIndex) const {
    return HasDecoration(name) && skins.contains(SkinKey(name, skinIndex));
}

void DecorationSkinsData::AddSkin(const std::string& name, int skinIndex) {
    // Replaces the choice only; skins added earlier stay owned.
    decorations[name] = skinIndex;
    Store(skins[SkinKey(name, skinIndex)], name);
}

void DecorationSkinsData::Migrate(int playerLevel) {
    auto config = DataHolder::Instance().TryGetData<DecorSkinsConfig>();
    if (!config || config->empty()) return Log().Error("Cant get DecorSkinData");
    // Decorations that already have an entry are skipped, since AddSkin would set their chosen
    // skin back to 0.
    for (const auto& [name, decoration] : *config)
        if (decoration.Level <= playerLevel && !HasDecoration(name) && !skins.contains(SkinKey(name, 0)))
            AddSkin(name, 0);
    Invalidate();
}

} // namespace Tallow
