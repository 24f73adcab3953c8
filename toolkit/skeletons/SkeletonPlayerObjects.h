#pragma once
#include "toolkit/skeletons/SkeletonAnimationTransition.h"
#include "toolkit/skeletons/VisibleObjectsListener.h"

namespace Tallow {

/// Plays its clips once, when it is told to.
class SkeletonPlayerObject : public Component {
public:
    void StartAnimation();

private:
    Field<Handle<Skeleton>> _skeleton{this, "Skeleton"};
    Field<std::vector<SkeletonAnimationClipData>> _clips{this, "Clips"};
    SkeletonAnimationTransition _transition;
};

/// Plays its clips round and round. Out of view it finishes one, and begins with that again when it is seen.
class SkeletonSequencePlayer : public OnVisibilityDependentObject {
public:
    void OnCreated() override;
    void OnShown() override { _transition.Continue(true); }
    void OnHidden() override { _transition.Pause(); }

private:
    Field<Handle<Skeleton>> _skeleton{this, "Skeleton"};
    Field<std::vector<SkeletonAnimationClipData>> _clips{this, "Clips"};
    SkeletonAnimationTransition _transition;
};

/// Plays a clip now and then while it is in view: by default the one that the skeleton begins with.
class RandomIntervalSkeletonLoop : public OnVisibilityDependentObject {
public:
    void OnStarted() override;
    void OnShown() override;
    void OnHidden() override { StopRoutines(); }

private:
    Task<> Loop();

    Field<Handle<Skeleton>> _skeleton{this, "Skeleton"};
    Field<std::string> _clip{this, "Clip"};
    // Seconds, from and to: after it has come into view, and after each play.
    Field<glm::vec2> _firstDelay{this, "FirstDelay"}, _delay{this, "Delay"};
};

} // namespace Tallow
