#pragma once
#include "toolkit/skeletons/ISkeletonAnimationHolder.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"

namespace Tallow {

/// Plays one clip on a figure, and ends after its length in real time.
class ISkeletonClipPlayer {
public:
    ISkeletonClipPlayer(const ISkeletonAnimationHolder& target, SkeletonAnimationClipData clip)
        : skeleton(target.SkeletonAnimation()), data(std::move(clip)) {}
    virtual ~ISkeletonClipPlayer() = default;
    virtual Task<> PlayAwaitable() = 0;

protected:
    Task<> Play(bool loop);

    Handle<Skeleton> skeleton;
    SkeletonAnimationClipData data;
};

/// Leaves the clip on the figure: one that loops goes on.
class SkeletonClipPlayer : public ISkeletonClipPlayer {
public:
    using ISkeletonClipPlayer::ISkeletonClipPlayer;
    Task<> PlayAwaitable() override { return Play(data.Loop); }
};

/// Plays it once, and gives the figure back the clip that it had.
class SingleTimeSkeletonClipPlayer : public ISkeletonClipPlayer {
public:
    using ISkeletonClipPlayer::ISkeletonClipPlayer;
    Task<> PlayAwaitable() override;
};

namespace SkeletonClipPlayerFactory {
template <class Player>
std::unique_ptr<ISkeletonClipPlayer> Build(const ISkeletonAnimationHolder& target,
                                           SkeletonAnimationClipData clip) {
    return std::make_unique<Player>(target, std::move(clip));
}
} // namespace SkeletonClipPlayerFactory

namespace SkeletonExtensions {
/// Plays a clip once, with nothing left of the one before; without a name, the present one.
void StopAndReset(Skeleton& skeleton, std::string clip = {});
inline void Pause(Skeleton& skeleton) { skeleton.Clear(); }
} // namespace SkeletonExtensions

} // namespace Tallow
