#pragma once
#include "platform/graphics/renderers/Renderer.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// A piece of the town that shrinks or fades away when its stage goes, and pops up or fades in when it comes.
/// It stands beside the renderer of the piece.
class IShaderLevelUpObject : public Component {
public:
    /// Pieces move by ascending order, equal ones as they stand in the template.
    Field<float> Order{this, "Order"};
    Field<bool> AppearAtTheEnd{this, "AppearAtTheEnd"};
    Field<std::shared_ptr<Material>> OldTransitionMaterial{this, "OldTransitionMaterial"},
        NewTransitionMaterial{this, "NewTransitionMaterial"};

    /// Whether it bounces in its turn; the others blend all at once.
    virtual bool Bounces() const = 0;
    /// Remembers the look that `ResetMaterial` brings back. Only the first call counts.
    void Init();
    void ResetMaterial();
    /// Wears a transition's material, with its own values besides those that it always has.
    PropertyBlock& Wear(std::shared_ptr<Material> material);
    virtual void SetActive(bool isActive) { Object().SetActive(isActive); }
    Rect Bounds() const { return _renderer->Bounds(); }

protected:
    /// Gives it transition materials where the template names none.
    virtual void OnAwake() = 0;
    void DefaultTo(std::string_view oldMaterial, std::string_view newMaterial);

    std::shared_ptr<Material> _defaultMaterial;

private:
    Handle<Renderer> _renderer;
    PropertyBlock _propertyBlock;
};

using LevelUpObjects = std::vector<Handle<IShaderLevelUpObject>>;

/// All on an object and below it, in their order.
LevelUpObjects FindLevelUpObjects(const SceneObject& root);

/// An upright sprite.
class BouncingLevelUpObject : public IShaderLevelUpObject {
public:
    bool Bounces() const override { return true; }

protected:
    void OnAwake() override { DefaultTo("Materials/LevelUpDisappear", "Materials/LevelUpAppear"); }
};

/// An upright mesh.
class BounceMeshLevelUpObject : public BouncingLevelUpObject {};

/// A figure with a skeleton. Shown, it also shows the part of a decoration that it belongs to.
class BounceSkeletonLevelUpObject : public BouncingLevelUpObject {
public:
    void SetActive(bool isActive) override;
};

/// A sprite of a decoration.
class DecorationLevelUpObject : public BouncingLevelUpObject {
protected:
    void OnAwake() override {
        DefaultTo("Materials/DecorationLevelUpDisappear", "Materials/DecorationLevelUpAppear");
    }
};

/// A sprite that lies flat: a yard, a shadow.
class BlendLevelUpObject : public IShaderLevelUpObject {
public:
    bool Bounces() const override { return false; }

protected:
    void OnAwake() override { DefaultTo("Materials/LevelUpBlendDisappear", "Materials/LevelUpBlendAppear"); }
};

/// A mesh of ground, which blends in the look of its own material.
class GroundIslandLevelUpObject : public BlendLevelUpObject {
protected:
    void OnAwake() override;
};

/// The same for a road.
class RoadLevelUpObject : public BlendLevelUpObject {
protected:
    void OnAwake() override;
};

} // namespace Tallow
