#pragma once
#include "platform/graphics/Sprite.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// Where features find a sprite by its name, in any spelling. A missing one gives a warning and none.
class SpriteAtlasesContainer : public NSSingleton<SpriteAtlasesContainer> {
public:
    /// Names are unique among all atlases, so the world and the interface have one index.
    std::shared_ptr<const Sprite> GetSprite(std::string_view name) const;
    std::shared_ptr<const Sprite> GetUiSprite(std::string_view name) const { return GetSprite(name); }
    /// Asks without a warning.
    bool HasSprite(std::string_view name) const;
    /// What a building's picture is called in that stage: `mill_context_2`, or `mill_context` if that has
    /// none.
    std::string NameInStage(const std::string& name, int stage) const;
};

/// Asks for each name only once, so that a missing sprite warns once.
class CacheSpritesContainer {
public:
    const std::shared_ptr<const Sprite>& GetSprite(const std::string& name);

private:
    std::map<std::string, std::shared_ptr<const Sprite>> _cachedSprites;
};

} // namespace Tallow
