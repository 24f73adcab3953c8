/*
 * Starts clips on a skeleton and tells waiting tasks when a played clip has ended. A running
 * number lets a newer Play take over from an older one.
 */
#include "match3/board/SkeletonPlayer.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Random.h"

namespace Tallow {

SkeletonPlayer::SkeletonPlayer(Skeleton* skeleton) : _skeleton(skeleton) { DIContainerShell::BuildUp(*this); }

void SkeletonPlayer::Idle(std::string_view idleName, bool randomizeStart) {
    if (!_skeleton || !_skeleton->Rig()) return Log().Warn("skeletonAnimation state = null");
    Show(idleName, true, randomizeStart ? Random::Looks().Range(0.5f, 1) : 0);
}

Task<> SkeletonPlayer::Play(std::string_view name, bool isInstant) {
    if (isInstant) co_return Show(name, false, 1);
    _isRunning = true;
    int play = ++_plays;
    co_await SkeletonAnimationPlayOnceCommand->PlayToCompleteAsync(*this, name, false);
    // If a second Play raised the number from 1 to 2, the first must not report the end.
    if (play != _plays) co_return; // another clip has taken over
    _isRunning = false;
    // A fresh completion is in place before the waiters wake, so whoever waits from then on gets
    // the next clip's end.
    std::exchange(_release, {}).Set();
}

void SkeletonPlayer::Show(std::string_view name, bool isLooping, float share) {
    SkeletonTrack* track = _skeleton ? _skeleton->SetClip(name, isLooping) : nullptr;
    if (!track) return;
    track->Time = track->Duration * share;
    // Advancing by no time applies the pose at once.
    _skeleton->Advance(0);
}

} // namespace Tallow
