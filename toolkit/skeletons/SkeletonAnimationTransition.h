#pragma once
#include "platform/motion/Skeleton.h"

namespace Tallow {

struct SkeletonAnimationClipData {
    std::string Name;
    bool Loop = false;
};
BOOST_DESCRIBE_STRUCT(SkeletonAnimationClipData, (), (Name, Loop))

/// Plays clips on a skeleton one after another, each for its length; one of no length for a frame. The
/// sequence ends with this object, or with the skeleton.
class SkeletonAnimationTransition {
public:
    /// Counts from the next clip on.
    void Init(Skeleton* skeleton, std::vector<SkeletonAnimationClipData> clips);
    /// From the first clip, in place of what it plays.
    void Start(bool loop);
    /// Ends the sequence once the present clip is over.
    void Pause() { _stopping = true; }
    /// After a pause: goes on with the clip at which it stopped.
    void Continue(bool loop);
    void ForceStop() { Pause(); }
    /// Pauses, and ends when the present clip is over.
    Task<> StopAsync();
    Task<> WhenStopped() const;
    bool Running() const { return _running; }

private:
    void StartTransition(bool loop);
    Task<> Play(bool loop);

    Handle<Skeleton> _skeleton;
    std::vector<SkeletonAnimationClipData> _clips;
    size_t _playingIndex = 0;
    bool _running = false, _stopping = false, _finished = false;
    TaskScope _process;
};

} // namespace Tallow
