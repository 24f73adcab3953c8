/*
 * Turns a clip and a group name into a prepared sound from the pool, and sets or reads the groups'
 * volumes on the mixer. GetAudioObject returns its sound unstarted; Play and PlayAwaitable show it
 * to the caller's callback and then start it. The pool is built when first needed, which
 * OnInjected brings about before any sound is asked for through the player.
 */
#include "toolkit/audio/AudioPlayer.h"

#include "framework/logging/DebugActions.h"
#include "platform/scene/Template.h"
#include "toolkit/GameplaySettings.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {

namespace {

constexpr const char* AudioClipsRootPath = "Audio/Clips/";
constexpr int IdleObjects = 5;
constexpr float TimeCountVolume = 0.75f;

AudioObjectsPool& Pool() {
    if (!AudioObjectsPool::Exists()) {
        auto& pool = PartOfCopy<AudioObjectsPool>(Instantiate("Audio/AudioObjectsPool"));
        // Init supplies the maker of new objects, so it precedes WarmUp.
        pool.Init([]() -> auto& { return PartOfCopy<BaseAudioObject>(Instantiate("Audio/AudioObject")); });
        pool.WarmUp(IdleObjects);
    }
    return *AudioObjectsPool::Instance();
}

IAudioObject& PrepareSound(std::shared_ptr<const AudioMixerGroup> group,
                           std::shared_ptr<const AudioClip> clip, bool loop) {
    BaseAudioObject& object = Pool().Get();
    // Must be read before `clip` is moved into Init, which leaves the pointer null.
    const bool isTimeCount = clip && clip->Name() == AudioClipNames::TimeCount;
    object.Init(std::move(clip), std::move(group), loop);
    // Must follow Init, which sets the volume to 1.
    if (isTimeCount) object.SetVolume(TimeCountVolume);
    return object;
}

} // namespace

void AudioPlayer::OnInjected() {
    Pool();
    _sceneTransister.Start();
}

IAudioObject& AudioPlayer::GetAudioObject(const std::string& group, const std::string& clipName, bool loop) {
    DebugActionsManager::Debug<SoundDebugAction>(clipName);
    // An empty name gives a null clip, which the sound object treats as silence that ends at once.
    return PrepareSound(AudioMixerContainer->GetGroup(group),
                        clipName.empty() ? nullptr : AudioClip::Load(AudioClipsRootPath + clipName), loop);
}

IAudioObject& AudioPlayer::GetAudioObject(const std::string& group, std::shared_ptr<const AudioClip> clip,
                                          bool loop) {
    if (clip) DebugActionsManager::Debug<SoundDebugAction>(clip->Name());
    return PrepareSound(AudioMixerContainer->GetGroup(group), std::move(clip), loop);
}

void AudioPlayer::SetVolume(const std::string& group, float value) {
    AudioMixerContainer->GetMixer().SetFloat(group + "Volume", value);
}

float AudioPlayer::GetVolume(const std::string& group) const {
    // A parameter the mixer doesn't give reads as 0 decibels, which is full volume.
    return AudioMixerContainer->GetMixer().GetFloat(group + "Volume").value_or(0);
}

void AudioPlayer::CheckEnabled() {
    // This comes to -80 decibels. The method only silences: a group switched on again keeps the
    // volume it has.
    float silence = AudioPlayerUtils::InverseNormalize(0);
    if (!GameplaySettings::IsSoundOn())
        for (const char* group : {MixerNames::Effects, MixerNames::FieldEffects}) SetVolume(group, silence);
    if (!GameplaySettings::IsMusicOn()) SetVolume(MixerNames::Music, silence);
}

void AudioPlayer::Stop() { Pool().FreeAll(); }

} // namespace Tallow
