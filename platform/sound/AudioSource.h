#pragma once
#include "platform/scene/Component.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/AudioMixer.h"

namespace Tallow {

/// Plays one sound at a time. A sound takes its length of real time and then ends, whether or not anyone
/// hears it, with a sound device or without. It stops when its object is switched off.
class AudioSource : public Component {
public:
    const std::shared_ptr<const AudioClip>& Clip() const { return _clip; }
    /// Stops what plays.
    void SetClip(std::shared_ptr<const AudioClip> clip);
    /// 0 to 1.
    float Volume() const { return _volume; }
    void SetVolume(float volume) { _volume = volume, Refresh(); }
    /// Counts from the next `Play`.
    bool IsLooping() const { return _isLooping; }
    void SetLooping(bool isLooping) { _isLooping = isLooping; }
    /// None: heard at its own volume.
    const std::shared_ptr<const AudioMixerGroup>& Group() const { return _group; }
    void SetGroup(std::shared_ptr<const AudioMixerGroup> group) { _group = std::move(group), Refresh(); }

    /// From the start.
    void Play();
    void Stop();
    void Pause();
    /// Goes on from where it was paused.
    void Resume();
    /// False while paused.
    bool IsPlaying() const;

    void OnEnabled() override;
    void OnUpdate() override { Refresh(); }
    void OnDisabled() override { Stop(); }

private:
    /// Hands the present loudness to the device.
    void Refresh();

    Field<std::shared_ptr<const AudioClip>> _clip{this, "Clip"};
    Field<std::shared_ptr<const AudioMixerGroup>> _group{this, "Group"};
    Field<float> _volume{this, "Volume", 1.f};
    Field<bool> _isLooping{this, "Loop"};
    Field<bool> _playsByItself{this, "PlaysByItself"};

    enum { Stopped, Playing, Paused } _state = Stopped;
    bool _isEndless = false; // of the sound at play
    double _endsAt = 0;      // real time; while paused, seconds that are left
    std::int64_t _voice = 0;
    float _gain = 0; // as the device knows it
};

} // namespace Tallow
