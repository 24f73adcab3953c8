/*
 * Sets a clip, shows its first pose, and waits for its length in whole milliseconds of real time.
 * StopAndReset clears the skeleton down to its setup pose first.
 */
#include "toolkit/skeletons/SkeletonClipPlayers.h"

#include "platform/core/Waits.h"

namespace Tallow {

Task<> ISkeletonClipPlayer::Play(bool loop) {
    if (!skeleton) co_return;
    skeleton->SetClip(data.Name, loop);
    skeleton->Advance(0);
    co_await RealMilliseconds(int(skeleton->ClipDuration(data.Name) * 1000));
}

Task<> SingleTimeSkeletonClipPlayer::PlayAwaitable() {
    const std::string before = skeleton ? skeleton->ClipName() : std::string();
    co_await Play(false);
    // Checked again, as the figure may have gone during the wait.
    if (skeleton && !before.empty()) skeleton->SetClipName(before);
}

void SkeletonExtensions::StopAndReset(Skeleton& skeleton, std::string clip) {
    if (clip.empty()) clip = skeleton.ClipName();
    skeleton.Clear();
    skeleton.SetToSetupPose();
    if (!clip.empty()) skeleton.SetClip(clip, false);
    skeleton.Advance(0);
}

} // namespace Tallow
