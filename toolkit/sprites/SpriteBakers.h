#pragma once
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Stands beside a baker, and writes more into the vertices of each sprite that it bakes.
class ISpriteBakerModification : public Component {
public:
    virtual void OnSpriteBaking(const SpriteRenderer& sprite, std::span<Vertex> vertices) const = 0;
};

/// Keeps the sprites' colours.
class ColorBakerModification : public ISpriteBakerModification {
    void OnSpriteBaking(const SpriteRenderer& sprite, std::span<Vertex> vertices) const override;
};

/// `uv1` is the sprite's place in the world.
class PivotBakerModification : public ISpriteBakerModification {
    void OnSpriteBaking(const SpriteRenderer& sprite, std::span<Vertex> vertices) const override;
};

/// `uv1` is the sprite's place in the world, how hard the wind takes it, and its height in pixels.
class GrassBakerModificator : public ISpriteBakerModification {
    void OnSpriteBaking(const SpriteRenderer& sprite, std::span<Vertex> vertices) const override;

    Field<float> _windPower{this, "WindPower", 1}, _randomRange{this, "RandomRange"};
};

/// Keeps the sprite beside it from being baked.
class BakeBlocker : public Component {};
/// Marks an object that holds patches.
class PatchesContainer : public Component {};

/// Gives a material the texture of a sprite.
class PatchRenderer : public Component {
public:
    void OnCreated() override { _material->SetTexture("_MainTex", _sprite->texture); }

private:
    Field<std::shared_ptr<Material>> _material{this, "Material"};
    Field<std::shared_ptr<const Sprite>> _sprite{this, "SpriteName"};
};

using SpriteGroup = std::vector<SpriteRenderer*>;

namespace SpriteBakingUntils {
/// The sprites that may be baked, by texture, each group with a copy of the material that shows it.
std::vector<std::pair<std::shared_ptr<Material>, SpriteGroup>> GetSortedGroups(const SpriteGroup& sprites,
                                                                               const Material& material);
} // namespace SpriteBakingUntils

/// Merges the sprites below it into a few meshes. A mesh has one depth: nobody can walk between its sprites.
class SpritesBaker : public Component {
public:
    virtual void Bake() = 0;
    /// Not when created: what makes sprites below it has then had its turn.
    void OnEnabled() override;

protected:
    SpriteGroup Sprites() const { return Object().GetAllInChildren<SpriteRenderer>(); }
    auto GroupsOf(const SpriteGroup& sprites) const {
        return SpriteBakingUntils::GetSortedGroups(sprites, **_defaultMaterial);
    }
    /// A new child that shows them all.
    MeshRenderer& BakeMesh(std::string name, const SpriteGroup& sprites, std::shared_ptr<Material> material);

private:
    Field<std::shared_ptr<Material>> _defaultMaterial{this, "DefaultMaterial", Material::Load("sprite")};
    Field<SortingLayer> _layer{this, "LayerName"};
    Field<int> _sortingOrder{this, "SortingOrder"};
    Field<bool> _bakeOnAwake{this, "BakeOnAwake"};
};

/// For a wide area, which it cuts into a grid of patches.
class PatchBaker : public SpritesBaker {
public:
    void Bake() override;
    /// Shows the sprites again in place of the patches.
    void Revert();

private:
    void EmitPatch(const SpriteGroup& sprites, int index);

    Field<glm::vec2> _rectSize{this, "RectSize", glm::vec2(1000)};
    Field<int> _verticesCountPerPatch{this, "VerticesCountPerPatch", 4000};
    std::vector<Handle<SceneObject>> _patches;
};

/// For a small group: one mesh for each texture.
class SpriteGroupBaker : public SpritesBaker {
public:
    void Bake() override;

protected:
    /// Each mesh with the object that holds its sprites.
    std::vector<std::pair<Handle<MeshRenderer>, Handle<SceneObject>>> _groups;
};

/// One that can show its sprites again for a while.
class RuntimeSpriteGroupBaker : public SpriteGroupBaker {
public:
    void SwitchToBakedMesh(bool value);
};

} // namespace Tallow
