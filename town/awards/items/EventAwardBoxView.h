#pragma once
#include "platform/motion/Skeleton.h"
#include "toolkit/audio/AudioCommands.h"

namespace Tallow {

/// The box of an event's reward: gold, silver or bronze, or a round one for the places after those.
class EventAwardBoxView : public Component, public IDependent {
public:
    /// From 1.
    void SetViewByPlace(int place);
    /// Which of an event's rewards it holds, from 0: the later, the finer.
    void SetViewByIndex(int index) { SetViewByPlace(index == 2 ? 1 : index == 1 ? 2 : 3); }

    /// Ends when it has landed and idles.
    Task<> ShowBox();
    void PlayIdle() { _skeletonAnimation->SetClip("01_idle", true); }
    Task<> OpenBox() { return Play("02_opening"); }
    void DestroyBox() { Object().Destroy(); }

private:
    Task<> Play(std::string clip);

    Field<Handle<Skeleton>> _skeletonAnimation{this, "SkeletonAnimation"};
    Field<std::shared_ptr<const Rig>> _circleBox{this, "CircleBox"};
    Dependency<IAudioCommandsExecuter> Audio{this};
};

} // namespace Tallow
