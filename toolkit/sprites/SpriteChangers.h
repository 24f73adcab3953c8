#pragma once
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Swaps the look of the renderer beside it, be that a sprite or a mesh made of sprites.
class SpriteChanger : public Component {
public:
    std::string SpriteName() const { return Shown() ? Shown()->name : ""; }
    float Height() const { return Shown() ? Shown()->Size().y : 0; }
    std::shared_ptr<Tallow::Texture> Texture() const { return Shown() ? Shown()->texture : nullptr; }
    int OrderInLayer() const { return Drawn().SortingOrder(); }
    void SetOrderInLayer(int order) { Drawn().SetSortingOrder(order); }
    virtual bool XFlip() const { return false; }
    virtual void SetXFlip(bool) {}
    Tallow::Material& Material() { return Drawn().OwnMaterial(); }
    void SetMaterial(std::shared_ptr<Tallow::Material> material) { Drawn().SetMaterial(std::move(material)); }
    void SetPropertyBlock(PropertyBlock block) { Drawn().SetProperties(std::move(block)); }
    virtual void SetSprite(std::shared_ptr<const Sprite> sprite) = 0;

    /// Remembers the material and properties that `ResetMaterial` brings back.
    void Init();
    void ResetMaterial();

protected:
    Renderer& Drawn() const { return *Object().Get<Renderer>(); }
    virtual const Sprite* Shown() const = 0;

    PropertyBlock _defaultPropertyBlock;

private:
    std::shared_ptr<Tallow::Material> _defaultMaterial;
};

class SpriterRendererSpriteChanger : public SpriteChanger {
public:
    bool XFlip() const override { return Picture().FlipX(); }
    void SetXFlip(bool flips) override { Picture().SetFlipX(flips); }
    void SetSprite(std::shared_ptr<const Sprite> sprite) override { Picture().SetSprite(std::move(sprite)); }

private:
    SpriteRenderer& Picture() const { return *Object().Get<SpriteRenderer>(); }
    const Sprite* Shown() const override { return Picture().Sprite().get(); }
};

/// For a mesh whose parts, in the order of its vertices, show sprites of one texture.
class FenceMeshSpriteChanger : public SpriteChanger {
public:
    using Sprites = std::vector<std::shared_ptr<const Sprite>>;
    /// Takes only its texture: the parts keep their places in it.
    void SetSprite(std::shared_ptr<const Sprite> sprite) override { SetSprites(sprite->texture, _sprites); }
    void SetSprites(std::shared_ptr<Tallow::Texture> texture, Sprites sprites);

private:
    const Sprite* Shown() const override { return _sprites->empty() ? nullptr : _sprites->front().get(); }

    Field<Sprites> _sprites{this, "Sprites"};
};

} // namespace Tallow
