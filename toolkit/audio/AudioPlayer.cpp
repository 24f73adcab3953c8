#include "toolkit/audio/AudioPlayer.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/scene/Template.h"
#include "toolkit/GameplaySettings.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/AudioCommands.h"

namespace Tallow {

namespace {

constexpr int IdleObjects = 5;
constexpr float TimeCountVolume = 0.75f;

AudioObjectsPool& Pool() {
    if (!AudioObjectsPool::Exists()) {
        auto* pool = Instantiate("Audio/AudioObjectsPool").Get<AudioObjectsPool>();
        pool->Init([]() -> BaseAudioObject& { return *Instantiate("Audio/AudioObject").Get<BaseAudioObject>(); });
        pool->WarmUp(IdleObjects);
    }
    return *AudioObjectsPool::Instance();
}

} // namespace

void AudioPlayer::OnInjected() {
    Pool();
    _loadingScreens = EventsBus::Listen<LoadingScreenEvent>(Bind(this, &AudioPlayer::OnLoadingScreen));
}

IAudioObject& AudioPlayer::GetAudioObject(const std::string& group, const std::string& clipName, bool loop) {
    return GetAudioObject(group, AudioClip::Load("Audio/Clips/" + clipName), loop);
}

IAudioObject& AudioPlayer::GetAudioObject(const std::string& group, std::shared_ptr<const AudioClip> clip, bool loop) {
    BaseAudioObject& object = Pool().Get();
    bool isTimeCount = clip && clip->Name() == AudioClipNames::TimeCount;
    object.Init(std::move(clip), AudioMixerContainer->GetGroup(group), loop);
    if (isTimeCount) object.SetVolume(TimeCountVolume);
    return object;
}

void AudioPlayer::SetVolume(const std::string& group, float value) {
    AudioMixerContainer->GetMixer().SetFloat(group + "Volume", value);
}

float AudioPlayer::GetVolume(const std::string& group) const {
    return AudioMixerContainer->GetMixer().GetFloat(group + "Volume").value_or(0);
}

void AudioPlayer::CheckEnabled() {
    float silence = AudioPlayerUtils::InverseNormalize(0);
    if (!GameplaySettings::IsSoundOn())
        for (const char* group : {MixerNames::Effects, MixerNames::FieldEffects}) SetVolume(group, silence);
    if (!GameplaySettings::IsMusicOn()) SetVolume(MixerNames::Music, silence);
}

void AudioPlayer::Stop() { Pool().FreeAll(); }

void AudioPlayer::OnLoadingScreen(const LoadingScreenEvent& e) {
    auto commands = DIContainerShell::Container().Resolve<IAudioCommandsExecuter>();
    if (e.Show) {
        commands->Execute<StopPlayerCommand>();
    } else {
        commands->Execute<SetVolumeCommand>(0.f);
        commands->Execute<SetVolumeSmoothlyCommand>(1.f);
    }
}

} // namespace Tallow
