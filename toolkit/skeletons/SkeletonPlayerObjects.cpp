/*
 * Ties clip playback to the life of scene objects. The first two hand their clips to a transition,
 * which does the timing; the last runs a coroutine of its own, started anew each time it comes
 * into view.
 */
#include "toolkit/skeletons/SkeletonPlayerObjects.h"

#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "toolkit/skeletons/SkeletonClipPlayers.h"

namespace Tallow {

REGISTER_COMPONENT(SkeletonPlayerObject);
REGISTER_COMPONENT(SkeletonSequencePlayer);
REGISTER_COMPONENT(RandomIntervalSkeletonLoop);

void SkeletonPlayerObject::StartAnimation() {
    _transition.Init(_skeleton.Value.Get(), _clips);
    _transition.Start(false);
}

void SkeletonSequencePlayer::OnCreated() {
    _skeleton->SetLoopsAtStart(true);
    _transition.Init(_skeleton.Value.Get(), _clips);
    _transition.Start(true);
}

void RandomIntervalSkeletonLoop::OnStarted() {
    if (_clip->empty()) _clip = _skeleton->ClipName();
    _skeleton->SetLoopsAtStart(false);
    SkeletonExtensions::StopAndReset(**_skeleton, _clip);
}

void RandomIntervalSkeletonLoop::OnShown() {
    // Ends a loop that is still running, so that two never set clips at the same time.
    StopRoutines();
    Tasks().Run(Loop());
}

Task<> RandomIntervalSkeletonLoop::Loop() {
    co_await Seconds(Random::Looks().Range(_firstDelay->x, _firstDelay->y));
    while (_skeleton) {
        _skeleton->SetClip(*_clip, false);
        _skeleton->Advance(0);
        // A clip of 2 seconds with a delay of 1 to 3 starts again every 3 to 5 seconds.
        co_await Seconds(_skeleton->ClipDuration(*_clip) + Random::Looks().Range(_delay->x, _delay->y));
    }
}

} // namespace Tallow
