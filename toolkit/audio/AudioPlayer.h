#pragma once
#include "framework/container/Dependency.h"
#include "toolkit/audio/AudioMixerContainer.h"
#include "toolkit/audio/AudioObject.h"
#include "toolkit/audio/AudioPlayerSceneTransister.h"
#include "toolkit/audio/AudioPlayerUtils.h"

namespace Tallow {

using AudioObjectCallback = std::function<void(IAudioObject&)>;

/// Plays every sound of the game. Features ask it through the audio commands.
class AudioPlayer : public IDependent {
public:
    Dependency<Tallow::AudioMixerContainer> AudioMixerContainer{this};

    void OnInjected() override;

    /// `Clip` is a clip or the name of one; a missing one is silence.
    template <class Clip>
    void Play(const std::string& group, const Clip& clip, bool loop,
              const AudioObjectCallback& onCreated = {}) {
        IAudioObject& object = GetAudioObject(group, clip, loop);
        if (onCreated) onCreated(object);
        object.PlayAsync();
    }
    template <class Clip>
    Task<> PlayAwaitable(const std::string& group, const Clip& clip, bool loop,
                         const AudioObjectCallback& onCreated, std::stop_token token) {
        IAudioObject& object = GetAudioObject(group, clip, loop);
        if (onCreated) onCreated(object);
        return object.PlayAwaitable(std::move(token));
    }
    IAudioObject& GetAudioObject(const std::string& group, const std::string& clipName, bool loop);
    IAudioObject& GetAudioObject(const std::string& group, std::shared_ptr<const AudioClip> clip, bool loop);

    /// In decibels.
    void SetVolume(const std::string& group, float value);
    float GetVolume(const std::string& group) const;
    /// Silences what the player has switched off.
    void CheckEnabled();
    void ClearParams() { AudioMixerContainer->ClearParams(); }
    /// Ends all sounds at once.
    void Stop();

private:
    AudioPlayerSceneTransister _sceneTransister;
};

} // namespace Tallow
