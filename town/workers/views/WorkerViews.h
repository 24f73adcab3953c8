#pragma once
#include "data/WorkerInfo.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "toolkit/input/Clickable.h"
#include "toolkit/skeletons/PathWalkers.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"
#include "town/map/controllers/AutoShowingObjectsController.h"

namespace Tallow {

/// A worker as he stands in the town. Nobody sees him before he is revealed; from then on he steps aside for
/// windows and for the builders.
class BaseWorkerView : public Component, public IDependent, public IClickable, public IAutoShowingObject {
public:
    Event<> OnShow, OnHide, Clicked;
    bool ClickIsLocked = false;

    void Init();
    bool IsVisible() const { return _visible; }
    /// Where his words appear.
    glm::vec2 TooltipPosition() const { return _tooltipPosition->Position(); }

    void Reveal();
    /// With a greeting.
    void ShowForTheFirstTime();
    void Show() override;
    void Hide() override;

    /// At work, or not.
    virtual void SetActivated(bool isWorking) = 0;
    void SetPosition(glm::vec3 position) { Object().SetPosition(position); }
    void SetFlippedX(bool isFlipped);
    void OnClick(glm::vec2) override;

protected:
    using Clips = std::vector<SkeletonAnimationClipData>;

    /// One after the other; the last goes on and on.
    void Play(Clips clips);
    void StopClips() { _transition.reset(); }
    virtual Clips RestingClips() const { return *idleAnimation; }

    Field<Handle<Skeleton>> skeletonAnimation{this, "Skeleton"};
    Field<Clips> idleAnimation{this, "IdleAnimation"};

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<SceneObject>> _tooltipPosition{this, "TooltipPosition"};
    Field<Clips> _appearAnimation{this, "AppearAnimation"};
    Dependency<AutoShowingObjectsContainer> AutoShowingObjects{this};
    std::optional<SkeletonAnimationTransition> _transition;
    bool _isRevealed = false, _visible = false, _wasVisibleBeforeBuildingUpgrade = false;
    Subscription _buildingUpdates;
};

/// One who works on the spot.
class AnimatedWorkerView : public BaseWorkerView {
public:
    /// Without work he takes his ease instead of looking for some.
    bool QuietAnimationActive = false;

    void SetActivated(bool isWorking) override;

private:
    Clips RestingClips() const override { return QuietAnimationActive ? *_quietTransition : *idleAnimation; }

    Field<Clips> _activeTransition{this, "ActiveTransition"}, _inactiveTransition{this, "InactiveTransition"},
        _quietTransition{this, "QuietTransition"};
    bool _workingAnimationActive = false;
};

class BonusGeneratorWorkerView : public AnimatedWorkerView {
public:
    SceneObject& TimerRoot() const { return **_timerRoot; }
    SceneObject& BonusViewRoot() const { return **_bonusViewRoot; }
    /// Where the camera looks when he is introduced.
    SceneObject& CameraRoot() const { return **_cameraRoot; }

private:
    Field<Handle<SceneObject>> _timerRoot{this, "TimerRoot"}, _bonusViewRoot{this, "BonusViewRoot"},
        _cameraRoot{this, "CameraRoot"};
};

/// One whose work is a round; he finishes it before he rests.
class WalkingWorkerView : public BaseWorkerView {
public:
    /// By the path of its template. He is put where it begins.
    void SetWalkingPath(const std::string& path);
    bool Walking() const { return _walker && _walker->IsWalking(); }
    void SetActivated(bool isWorking) override;
    /// Back to the beginning, at once.
    void ForceStop();

private:
    Task<> StopWalkingAnimationAsync();

    Field<float> _speed{this, "Speed"};
    Handle<AnimationPathObject> _path;
    std::optional<AnimationPathWalker> _walker;
    ComponentTasks _stopping{this};
};

} // namespace Tallow
