/*
 * Looks sprites up by name over all atlases, and falls back to the plain name when a stage has no
 * picture. An empty name gives none without a search.
 */
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

std::shared_ptr<const Sprite> SpriteAtlasesContainer::GetSprite(std::string_view name) const {
    return name.empty() ? nullptr : FindSprite(name);
}

bool SpriteAtlasesContainer::HasSprite(std::string_view name) const {
    return std::ranges::any_of(SpriteAtlas::All(), [&](const auto& atlas) { return !!atlas->Find(name); });
}

std::string SpriteAtlasesContainer::NameInStage(const std::string& name, int stage) const {
    const std::string ofStage = Format("{0}_{1}", name, stage);
    return HasSprite(ofStage) ? ofStage : name;
}

const std::shared_ptr<const Sprite>& CacheSpritesContainer::GetSprite(const std::string& name) {
    // The empty entry is made first, so a missing sprite is remembered as well. Map entries stay
    // in place, which keeps the returned reference valid as others are added.
    auto [entry, isNew] = _cachedSprites.try_emplace(name);
    if (isNew) entry->second = SpriteAtlasesContainer::Instance()->GetSprite(name);
    return entry->second;
}

} // namespace Tallow
