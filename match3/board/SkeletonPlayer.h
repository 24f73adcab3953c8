#pragma once
#include "framework/container/Dependency.h"
#include "platform/core/Waits.h"
#include "toolkit/skeletons/SkeletonAnimationPlayOnceCommand.h"

namespace Tallow {

/// Plays the clips of a figure on the board, one at a time. Its tasks must not outlive it.
class SkeletonPlayer : public ISkeletonAnimationHolder, public IDependent {
public:
    explicit SkeletonPlayer(Skeleton* skeleton);

    Skeleton* SkeletonAnimation() const override { return _skeleton; }
    /// A clip started with `Play` hasn't ended yet.
    bool IsRunning() const { return _isRunning; }

    /// Loops a clip. Figures that begin at random don't move in step.
    void Idle(std::string_view idleName, bool randomizeStart);
    /// Ends with the clip. An instant one shows its last moment at once.
    Task<> Play(std::string_view name, bool isInstant = false);
    /// Loops a clip from its end on.
    void PlayLooped(std::string_view name) { Show(name, true, 1); }
    /// Ends with the clip that runs, or else with the next one.
    Task<> WaitForRelease() const { return AsTask(_release); }

private:
    /// From a share of its length on.
    void Show(std::string_view name, bool isLooping, float share);

    Dependency<ISkeletonAnimationPlayOnceCommand> SkeletonAnimationPlayOnceCommand{this};
    Handle<Skeleton> _skeleton;
    Completion<> _release;
    int _plays = 0;
    bool _isRunning = false;
};

} // namespace Tallow
