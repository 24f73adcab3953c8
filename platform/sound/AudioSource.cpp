/*
 * Keeps the state of one sound by the clock and passes each change on to the speaker. The speaker
 * never reports back: a sound that got no voice still takes its time, and `_state` stays `Playing`
 * after the end, so `IsPlaying` compares the times.
 */
#include "platform/sound/AudioSource.h"

#include "platform/core/Clock.h"
#include "platform/sound/Speaker.h"

namespace Tallow {

REGISTER_COMPONENT(AudioSource);

void AudioSource::OnEnabled() {
    if (_playsByItself) Play();
}

void AudioSource::SetClip(std::shared_ptr<const AudioClip> clip) {
    Stop();
    _clip = std::move(clip);
}

void AudioSource::Play() {
    Stop();
    if (!*_clip || !IsRunning()) return;
    _state = Playing;
    _isEndless = _isLooping;
    _endsAt = Clock::RealTime() + _clip->Length() - 1e-6; // sums of frames round
    _gain = _volume * (*_group ? _group->Gain() : 1);
    _voice = Speaker::Play(_clip->AnyTake(), _isEndless, _gain, _group.Value.get());
}

void AudioSource::Stop() {
    // A sound that is over by the clock may still ring out.
    if (_state == Paused || IsPlaying()) Speaker::Stop(_voice);
    _state = Stopped;
}

void AudioSource::Pause() {
    if (!IsPlaying()) return;
    _state = Paused;
    // Ending at 105 and paused at 102, it has 3 seconds left; resumed at 200, it ends at 203.
    _endsAt -= Clock::RealTime();
    Speaker::Pause(_voice);
}

void AudioSource::Resume() {
    if (_state != Paused) return;
    _state = Playing;
    _endsAt += Clock::RealTime();
    Speaker::Resume(_voice);
}

bool AudioSource::IsPlaying() const {
    return _state == Playing && (_isEndless || Clock::RealTime() < _endsAt);
}

void AudioSource::Refresh() {
    if (_state == Stopped) return;
    float gain = _volume * (*_group ? _group->Gain() : 1);
    // The device is locked for a change, so it is told only of a new value.
    if (gain != std::exchange(_gain, gain)) Speaker::SetGain(_voice, gain);
}

} // namespace Tallow
