#pragma once
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/motion/Curve.h"
#include "toolkit/input/Clickable.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"
#include "town/map/buildings/BuildingsRoot.h"
#include "ui/hud/PointersController.h"

namespace Tallow {

/// Rustles a tree through its material.
class BonusTreeShaker : public Component {
public:
    void StartShaking();
    /// Lets it die down; ends when the tree stands still.
    Task<> StopShakingAwaitable();
    void ResetShaker();
    bool IsShaking() const { return _shaking; }

    void OnCreated() override { _defaultMaterial = _renderer->Material(); }
    void OnUpdate() override;

private:
    Field<Handle<SpriteRenderer>> _renderer{this, "Renderer"};
    Field<std::shared_ptr<Material>> _shakeMaterial{this, "ShakeMaterial"};
    Field<Curve> _shakeCurve{this, "ShakeCurve"}, _stopShakeCurve{this, "StopShakeCurve"};
    Field<float> _frequency{this, "Frequency", 1}, _stopDuration{this, "StopDuration", 1}; // both seconds
    std::shared_ptr<Material> _defaultMaterial;
    float _time = 0;
    std::optional<float> _stopProgress;
    bool _shaking = false;
};

/// The owl on her branch.
class BonusTreeOwl : public Component {
public:
    void Idle() { SetState(_idleState, true); }
    /// She comes out of the leaves.
    Task<> ActivateAwaitable();

private:
    void SetState(const std::vector<SkeletonAnimationClipData>& clips, bool loop);

    Field<Handle<Skeleton>> _owlAnimation{this, "Skeleton"};
    Field<std::vector<SkeletonAnimationClipData>> _activateState{this, "ActivateState"},
        _idleState{this, "IdleState"};
    SkeletonAnimationTransition _animationTransition;
};

/// Where the daily bonus lives in the town. It takes the one tap of its introduction, and once that is
/// complete, those that ask for the owl.
class DailyBonusTree : public Component,
                       public IDependent,
                       public IClickable,
                       public IPointerTransformHolder {
public:
    /// Its name among the targets of the `PointersController`.
    static constexpr std::string_view PointerTarget = "DailyBonusTree";

    Event<> OnOwlClick;

    /// Fills in its dependencies, and gets its arrow.
    void Init();
    /// The tree without its owl.
    void Show();
    /// The tree at rest, with her.
    void Idle();
    void PreActivate() { _treeShaker->StartShaking(); }
    Task<> ActivateAwaitable();
    void SetInteractable() { _startFlowInteractable = true; }
    void CompleteActivation() { _isCompleteActivation = true; }

    glm::vec3 CharacterPosition() const { return _characterPosition->Position(); }
    SceneObject& PointerTransform() const override { return **_pointerTransform; }

    void OnClick(glm::vec2) override;

private:
    Field<Handle<BonusTreeShaker>> _treeShaker{this, "Shaker"};
    Field<Handle<BonusTreeOwl>> _treeOwl{this, "Owl"};
    Field<Handle<SceneObject>> _characterPosition{this, "CharacterPosition"},
        _pointerTransform{this, "PointerTransform"};
    Dependency<PointersController> Pointers{this};
    bool _startFlowInteractable = false, _isCompleteActivation = false;
};

/// Shows or hides the squirrel beside the tree.
struct DailyBonusSquirrelAction {
    bool IsActive = false;
};

/// Keeps away while the tree shakes.
class DailyBonusSquirrel : public Component {
public:
    void OnCreated() override;

private:
    Subscription _actions;
};

enum class DailyBonusMapObjectType { Owl };

/// Hands out the daily bonus's objects in the town, ready for use.
class DailyBonusMapObjectsContainer : public IDependent {
public:
    DailyBonusTree& Get(DailyBonusMapObjectType) const { return *Tree; }
    void OnInjected() override { Tree->Init(); }

private:
    Dependency<BuildingsRoot> Root{this}; // before the tree, which stands below it
    Dependency<DailyBonusTree> Tree{this};
};

} // namespace Tallow
