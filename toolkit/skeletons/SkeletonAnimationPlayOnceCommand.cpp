/*
 * Starts the clip on the skeleton, applies its first pose at once with Advance(0), then waits the
 * track's length divided by the skeleton's time scale.
 */
#include "toolkit/skeletons/SkeletonAnimationPlayOnceCommand.h"

#include "platform/core/Waits.h"

namespace Tallow {

Task<> SkeletonAnimationPlayOnceCommand::PlayToCompleteAsync(Skeleton* skeleton, std::string_view clip,
                                                             bool loop) {
    SkeletonTrack* track = skeleton ? skeleton->SetClip(clip, loop) : nullptr;
    if (!track) co_return;
    skeleton->Advance(0);
    co_await Seconds(track->Duration / skeleton->TimeScale());
}

} // namespace Tallow
