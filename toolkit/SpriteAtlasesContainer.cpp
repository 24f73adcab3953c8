#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

std::shared_ptr<const Sprite> SpriteAtlasesContainer::GetSprite(std::string_view name) const {
    return name.empty() ? nullptr : FindSprite(name);
}

const std::shared_ptr<const Sprite>& CacheSpritesContainer::GetSprite(const std::string& name) {
    auto [entry, isNew] = _cachedSprites.try_emplace(name);
    if (isNew) entry->second = SpriteAtlasesContainer::Instance()->GetSprite(name);
    return entry->second;
}

} // namespace Tallow
