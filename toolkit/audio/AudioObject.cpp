/*
 * Plays a clip on a pooled audio source, either by itself or as a task that its caller awaits, and
 * gives the object back at the end. Init must come before a play, since Start checks the clip.
 * Start makes a new `_play` and freeing stops it; fades and waits hold its token, by which they
 * notice that the object is no longer theirs.
 */
#include "toolkit/audio/AudioObject.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include "toolkit/audio/AudioPlayerUtils.h"

namespace Tallow {

REGISTER_COMPONENT(BaseAudioObject);
REGISTER_COMPONENT(AudioObjectsPool);

static constexpr float VolumeSpeed = 2; // a second

void BaseAudioObject::OnCreated() { _audioSource = Object().Get<AudioSource>(); }

void BaseAudioObject::Init(std::shared_ptr<const AudioClip> clip,
                           std::shared_ptr<const AudioMixerGroup> group, bool loop) {
    // A busy object is only reported: the new clip still takes over below.
    if (_isPlaying && _audioSource->Clip())
        QLog::LoggerOf<"BaseAudioObject">().Error("Sound is already playing: " +
                                                  _audioSource->Clip()->Name());
    _audioSource->SetClip(std::move(clip)); // stops what played
    _audioSource->SetVolume(1);
    _audioSource->SetGroup(std::move(group));
    _audioSource->SetLooping(loop);
}

void BaseAudioObject::Start() {
    // A stop once requested can't be withdrawn, so each play needs a fresh source.
    _play = {};
    _audioSource->Play();
    _isPlaying = true;
    _isPaused = false;
    // Comes after `_isPlaying` is set, because Stop does nothing while that is false.
    if (!_audioSource->Clip()) Stop(); // a missing clip is silence, and takes no time
}

void BaseAudioObject::PlayAsync() {
    Start();
    // Start may already have freed the object for want of a clip, and StopAtEnd reads the clip's
    // length.
    if (_isPlaying && !_audioSource->IsLooping()) Tasks().Run(StopAtEnd());
}

Task<> BaseAudioObject::StopAtEnd() {
    const float length = _audioSource->Clip()->Length();
    if (co_await Quietly(RealMilliseconds(length * 1000, _play.get_token()))) Stop();
}

Task<> BaseAudioObject::PlayAwaitable(std::stop_token token) {
    Start();
    // The caller owns this task. Once the play is over, the object may serve another one, or be gone.
    std::stop_token play = _play.get_token();
    // A paused source isn't playing either; without `_isPaused` a pause would pass for the end of
    // the clip.
    while (!play.stop_requested() && !token.stop_requested() && (_audioSource->IsPlaying() || _isPaused))
        co_await NextFrame();
    // From here the source may belong to another sound, so nothing of it may be touched.
    if (play.stop_requested()) co_return;
    if (token.stop_requested()) co_await SetVolumeSmoothly(_audioSource->Volume(), 0);
    // Asked again, because the object may have been freed during the fade.
    if (!play.stop_requested() && !_audioSource->IsLooping()) Stop();
}

void BaseAudioObject::Stop() {
    if (_isPlaying) Free();
}

void BaseAudioObject::Pause() {
    _isPaused = true;
    Tasks().Run(PauseAfterFade());
}

Task<> BaseAudioObject::PauseAfterFade() {
    co_await SetVolumeSmoothly(_audioSource->Volume(), 0);
    if (_isPaused) _audioSource->Pause(); // else it was continued or played anew meanwhile
}

void BaseAudioObject::Continue() {
    _isPaused = false;
    _audioSource->Resume();
    Tasks().Run(SetVolumeSmoothly(0, 1));
}

Task<> BaseAudioObject::SetVolumeSmoothly(float from, float to) {
    std::stop_token play = _play.get_token();
    // Comparing floats for equality is sound here, since FadeStep returns exactly `to` once it is
    // within reach. With frames of 0.1 seconds a fade from 1 goes 0.8, 0.6 and so on to 0.
    while (from != to && !play.stop_requested()) {
        from = AudioPlayerUtils::FadeStep(from, to, VolumeSpeed);
        SetVolume(from);
        co_await NextFrame();
    }
}

void BaseAudioObject::OnFreeHandler() {
    _audioSource->SetClip(nullptr); // a tune is megabytes
    _play.request_stop();
    _isPlaying = false;
    BasePoolableObject::OnFreeHandler();
}

} // namespace Tallow
