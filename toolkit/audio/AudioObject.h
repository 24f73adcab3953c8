#pragma once
#include "platform/scene/ObjectsPool.h"
#include "platform/sound/AudioSource.h"

#include <stop_token>

namespace Tallow {

/// One sound at play, as its caller may steer it.
class IAudioObject {
public:
    virtual void Init(std::shared_ptr<const AudioClip> clip, std::shared_ptr<const AudioMixerGroup> group,
                      bool loop) = 0;
    /// Goes back to its pool at the clip's end.
    virtual void PlayAsync() = 0;
    /// The same, and ends with it. With the token the sound fades out first.
    virtual Task<> PlayAwaitable(std::stop_token token) = 0;
    virtual void Stop() = 0;
    /// Fades out, and holds.
    virtual void Pause() = 0;
    /// Goes on where it was paused, and fades in.
    virtual void Continue() = 0;

protected:
    ~IAudioObject() = default;
};

/// A pooled sound source. Freeing it ends its sound, its fades and every wait on it.
class BaseAudioObject : public BasePoolableObject<BaseAudioObject>, public IAudioObject {
public:
    void Init(std::shared_ptr<const AudioClip> clip, std::shared_ptr<const AudioMixerGroup> group,
              bool loop) override;
    void PlayAsync() override;
    Task<> PlayAwaitable(std::stop_token token) override;
    void Stop() override;
    void Pause() override;
    void Continue() override;
    void SetVolume(float value) { _audioSource->SetVolume(value); }

    void OnCreated() override;
    void OnDisabled() override { _play.request_stop(); }

protected:
    void OnFreeHandler() override;

private:
    void Start();
    Task<> StopAtEnd();
    Task<> PauseAfterFade();
    Task<> SetVolumeSmoothly(float from, float to);

    Handle<AudioSource> _audioSource;
    std::stop_source _play; // ends with the present play
    bool _isPlaying = false, _isPaused = false;
};

/// The idle and playing sounds of the whole run.
class AudioObjectsPool : public BaseSingletonObjectsPool<BaseAudioObject, AudioObjectsPool> {};

} // namespace Tallow
