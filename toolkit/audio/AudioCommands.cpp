/*
 * Sets, fades and stops the volume of audio groups, and keeps one ready command of each kind,
 * found by its type. Volumes here run from 0 to 1 and are converted on the way to and from the
 * player. Fades are tasks that go on over several frames after Execute has returned.
 */
#include "toolkit/audio/AudioCommands.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Waits.h"

namespace Tallow {

float SetVolumeCommand::GetVolume() const {
    // The first group speaks for all, as SetVolume gives them the same value. The list must not be
    // empty.
    return AudioPlayerUtils::Normalize(AudioPlayer->GetVolume(_groups.front()));
}

void SetVolumeCommand::SetVolume(float volume) {
    for (const char* group : _groups)
        AudioPlayer->SetVolume(group, AudioPlayerUtils::InverseNormalize(volume));
}

void SetVolumeSmoothlyCommand::Execute(const AudioObjectCallback&) { _fades.Run(Fade()); }

Task<> SetVolumeSmoothlyCommand::Fade() {
    data = std::clamp(data, 0.f, 1.f);
    // The comparison is exact, so FadeStep has to land on the target itself or the loop would not
    // end. The clamp above keeps the target within reach.
    for (float volume = GetVolume(); volume != data; co_await NextFrame()) {
        volume = AudioPlayerUtils::FadeStep(volume, data, data == 0 ? _speedToSilence : _speed);
        SetVolume(volume);
    }
}

void StopPlayerCommand::Execute(const AudioObjectCallback&) {
    // The target has to be 0 before the task starts, because Fade reads it from here.
    data = 0;
    _fades.Run(FadeAndStop());
}

Task<> StopPlayerCommand::FadeAndStop() {
    co_await Fade();
    AudioPlayer->CheckEnabled();
    AudioPlayer->Stop();
}

CachedAudioCommandsExecuter::CachedAudioCommandsExecuter() {
    Add<PlayEffectCommand, PlayMusicCommand, PlayMusicClipCommand, SetVolumeCommand, SetMusicVolumeSmoothly,
        ResetAudioPlayerParams, SetVolumeSmoothlyCommand, StopPlayerCommand, SetMusicVolumeCommand,
        SetSoundVolumeCommand, PlayFieldEffectCommand, SetFieldSoundVolumeCommand, PlayWaterfallCommand,
        PlayRiverCommand, SetWaterfallVolumeCommand, SetWaterfallVolumeSmoothlyCommand,
        SetCameraDistanceVolumeCommand, SetRiverVolumeCommand, SetRiverVolumeSmoothlyCommand>();
}

template <class... TCommands>
void CachedAudioCommandsExecuter::Add() {
    auto add = [this](auto command) {
        DIContainerShell::BuildUp(*command);
        // std::move alone takes nothing away yet, so the command can still be asked for its type
        // on the left side.
        _commands[typeid(*command)] = std::move(command);
    };
    (add(std::make_unique<TCommands>()), ...);
}

// Only the exact type matches; a base class of a stored command is not found and throws.
IAudioPlayerCommand& CachedAudioCommandsExecuter::Find(const std::type_info& command) {
    if (auto* found = _commands.TryGet(command)) return **found;
    throw NotFoundError(Format("There is no command for key '{0}'", TypeName(command)));
}

} // namespace Tallow
