/*
 * Runs a list of clips as one coroutine, which the public methods steer through flags. Start and
 * Continue replace the running coroutine, while Pause only sets `_stopping`, which Play reads when
 * a clip's wait is over. WhenStopped looks at `_finished` once a frame.
 */
#include "toolkit/skeletons/SkeletonAnimationTransition.h"

namespace Tallow {

void SkeletonAnimationTransition::Init(Skeleton* skeleton, std::vector<SkeletonAnimationClipData> clips) {
    _skeleton = skeleton;
    _clips = std::move(clips);
}

void SkeletonAnimationTransition::Start(bool loop) {
    _playingIndex = 0;
    StartTransition(loop);
}

void SkeletonAnimationTransition::Continue(bool loop) {
    if (_stopping) StartTransition(loop);
}

Task<> SkeletonAnimationTransition::StopAsync() {
    _running = false;
    Pause();
    return WhenStopped();
}

Task<> SkeletonAnimationTransition::WhenStopped() const {
    while (!_finished) co_await NextFrame();
}

void SkeletonAnimationTransition::StartTransition(bool loop) {
    _process.Clear();
    _process.Run(Play(loop));
}

Task<> SkeletonAnimationTransition::Play(bool loop) {
    _running = true;
    _stopping = _finished = false;
    while (_skeleton && _playingIndex < _clips.size()) {
        const SkeletonTrack* track =
            _skeleton->SetClip(_clips[_playingIndex].Name, _clips[_playingIndex].Loop);
        const float duration = track ? track->Duration : 0;
        _skeleton->Advance(0);
        // The wait of one frame keeps a looping list of clips without length from spinning here
        // forever.
        if (duration > 0)
            co_await Seconds(duration);
        else
            co_await NextFrame();
        // Leaves before the index moves on, so a pause during clip 1 lets Continue begin with clip
        // 1 again.
        if (_stopping) break;
        if (++_playingIndex == _clips.size() && loop) _playingIndex = 0;
    }
    _running = false;
    _finished = true;
}

} // namespace Tallow
