#pragma once
#include "platform/scene/Singletons.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

/// The pictures of the chips, found once for all pools of the scene.
class SlotSpritesProvider : public SingleScript<SlotSpritesProvider> {
public:
    const std::shared_ptr<const Sprite>& GetSprite(const std::string& name) {
        return _sprites.GetSprite(name);
    }
    void OnCreated() override { InitInstance(false); }

private:
    CacheSpritesContainer _sprites;
};

/// Fits the mesh beside it, of one unit by one, to a sprite: for chips that aren't drawn as sprites.
class SlotSpriteHolder : public Component {
public:
    /// Remembers the mesh as its template has it; `SetSprite` does so, too.
    void Init();
    void SetSprite(const Sprite& sprite);

private:
    std::shared_ptr<const Mesh> _initial;
};

} // namespace Tallow
