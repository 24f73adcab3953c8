#pragma once
#include "data/BuildingType.h"
#include "platform/motion/Animator.h"
#include "toolkit/input/Clickable.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"
#include "ui/hud/PointersController.h"

namespace Tallow {

class AmuletsController;

/// An amulet on its stone beside its building: dull while it sleeps, aglow when it is awake. It is out of
/// sight until it is shown in one of the two ways.
class BaseAmuletView : public Component,
                       public IDependent,
                       public IClickable,
                       public IPointerTransformHolder {
public:
    BaseAmuletView();

    void Init(BuildingType type);
    void ShowInactiveState() { Appear("InactiveState"); }
    virtual void ShowActiveState() { Appear("ActiveState"); }
    /// It wakes, with a puff and fireworks.
    virtual Task<> ActivateAwaitable();
    void Hide();
    /// Away while its building changes, and back.
    void FadeIn() { FadeTo(0); }
    void FadeOut() { FadeTo(1); }

    SceneObject& PointerTransform() const override { return **_pointerPoint; }
    glm::vec3 ActivationPosition() const { return Object().Position(); }
    void OnClick(glm::vec2) override;

private:
    void Appear(const char* state);
    void FadeTo(float alpha);

    Field<Handle<SceneObject>> _pointerPoint{this, "PointerPoint"}, _salutesPoint{this, "SalutesPoint"};
    Field<Handle<Animator>> _animator{this, "Animator"};
    Dependency<PointersController> Pointers{this};
    Dependency<AmuletsController> Amulets;
    BuildingType _type = BuildingType::None;
};

/// One that its animator alone moves.
class SpriteAmuletView : public BaseAmuletView {};

/// A creature, which has clips of its own once it is awake.
class SkeletonAmuletView : public BaseAmuletView {
public:
    void ShowActiveState() override;
    Task<> ActivateAwaitable() override;

private:
    using Clips = std::vector<SkeletonAnimationClipData>;
    void Play(Clips first);

    Field<Handle<Skeleton>> _skeleton{this, "Skeleton"};
    Field<Clips> _idleAnimation{this, "IdleAnimation"},
        _appearWithEffectAnimation{this, "AppearWithEffectAnimation"};
    SkeletonAnimationTransition _animationPlayer;
};

} // namespace Tallow
