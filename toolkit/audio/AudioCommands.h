/*
 * Lets features ask for sounds and volumes by naming a command class. An executer looks up the one
 * object of that class, hands it any data through SetData and then calls Execute or
 * ExecuteAwaitable on it. Play commands pass their stored clip, group and loop flag to
 * AudioPlayer, while volume commands work on the mixer groups they were built with. Since the
 * objects are shared, the data of one call stays in a command until the next SetData, so setting
 * and executing belong together.
 */
#pragma once
#include "toolkit/audio/AudioPlayer.h"

#include <typeindex>

namespace Tallow {

/// Something that a feature may ask of the audio player. There is one object of each class, shared by all who
/// ask.
class IAudioPlayerCommand {
public:
    // Virtual because CachedAudioCommandsExecuter owns its commands through pointers to this base
    // and deletes them that way.
    virtual ~IAudioPlayerCommand() = default;
    // The play commands hand the new sound to `onCreated` when it is initialised but not yet
    // started. A caller who keeps it must drop it when the sound ends, for the pool may then lend
    // the same object to another sound.
    virtual void Execute(const AudioObjectCallback& onCreated) = 0;
};

/// One that is told a clip or a volume first.
template <class TData>
class IAudioPlayerCommandWithData : public IAudioPlayerCommand {
public:
    using Data = TData;
    virtual void SetData(TData data) = 0;
};

/// One whose end can be awaited.
class IAwaitableAudioPlayerCommand {
public:
    virtual ~IAwaitableAudioPlayerCommand() = default;
    virtual Task<> ExecuteAwaitable(const AudioObjectCallback& onCreated, std::stop_token token) = 0;
};

// Keeps the data between SetData and Execute for the commands that derive from it.
template <class TData>
class BaseAudioPlayerCommandWithData : public IAudioPlayerCommandWithData<TData>, public IDependent {
public:
    void SetData(TData value) override { data = std::move(value); }

protected:
    // The type needs its namespace here because the member bears the same name as the class.
    Dependency<Tallow::AudioPlayer> AudioPlayer{this};
    // Value-initialised, so a command run before SetData sees volume 0, an empty name or a null
    // clip; the last two play as silence.
    TData data{};
};

/// Plays a clip, or the clip of a name, on a group.
template <class TClip>
class PlayClipCommand : public BaseAudioPlayerCommandWithData<TClip>, public IAwaitableAudioPlayerCommand {
public:
    // Keeps the bare pointer, so `group` has to outlive the command, as the constants of
    // MixerNames do.
    PlayClipCommand(const char* group, bool loop) : _group(group), _loop(loop) {}
    void Execute(const AudioObjectCallback& onCreated) override {
        // `this->` is needed because the base depends on TClip, and its members aren't found by
        // plain name.
        this->AudioPlayer->Play(_group, this->data, _loop, onCreated);
    }
    Task<> ExecuteAwaitable(const AudioObjectCallback& onCreated, std::stop_token token) override {
        // No coroutine here or in AudioPlayer::PlayAwaitable: the clip is taken and `onCreated`
        // called before the task is returned. A later SetData on this shared object therefore
        // can't change a sound already asked for.
        return this->AudioPlayer->PlayAwaitable(_group, this->data, _loop, onCreated, std::move(token));
    }

private:
    const char* _group;
    bool _loop;
};

// A class of its own for each use, since commands are found by class. Two uses under one class
// would share one object, with one group and one piece of data.
struct PlayEffectCommand : PlayClipCommand<std::string> {
    PlayEffectCommand() : PlayClipCommand(MixerNames::Effects, false) {}
};
struct PlayFieldEffectCommand : PlayClipCommand<std::string> {
    PlayFieldEffectCommand() : PlayClipCommand(MixerNames::FieldEffects, false) {}
};
struct PlayMusicCommand : PlayClipCommand<std::string> {
    PlayMusicCommand() : PlayClipCommand(MixerNames::Music, false) {}
};
struct PlayMusicClipCommand : PlayClipCommand<std::shared_ptr<const AudioClip>> {
    PlayMusicClipCommand() : PlayClipCommand(MixerNames::Music, false) {}
};
// Looped, so it has no end of its own: it sounds until it is stopped or its object is freed.
struct PlayRiverCommand : PlayClipCommand<std::shared_ptr<const AudioClip>> {
    PlayRiverCommand() : PlayClipCommand(MixerNames::River, true) {}
};
struct PlayWaterfallCommand : PlayClipCommand<std::shared_ptr<const AudioClip>> {
    PlayWaterfallCommand() : PlayClipCommand(MixerNames::Waterfall, true) {}
};

/// Sets the volume of groups, from 0 to 1.
class SetVolumeCommand : public BaseAudioPlayerCommandWithData<float> {
public:
    // With the default, Master, the command acts on the whole mix rather than on one kind of
    // sound.
    explicit SetVolumeCommand(std::vector<const char*> groups = {MixerNames::Master})
        : _groups(std::move(groups)) {}
    // The callback goes unused, as no sound is created.
    void Execute(const AudioObjectCallback&) override { SetVolume(data); }

protected:
    float GetVolume() const;
    void SetVolume(float volume);

private:
    std::vector<const char*> _groups;
};
struct SetMusicVolumeCommand : SetVolumeCommand {
    SetMusicVolumeCommand() : SetVolumeCommand({MixerNames::Music}) {}
};
struct SetSoundVolumeCommand : SetVolumeCommand {
    SetSoundVolumeCommand() : SetVolumeCommand({MixerNames::Effects, MixerNames::FieldEffects}) {}
};
struct SetFieldSoundVolumeCommand : SetVolumeCommand {
    SetFieldSoundVolumeCommand() : SetVolumeCommand({MixerNames::FieldEffects}) {}
};
struct SetRiverVolumeCommand : SetVolumeCommand {
    SetRiverVolumeCommand() : SetVolumeCommand({MixerNames::River}) {}
};
struct SetWaterfallVolumeCommand : SetVolumeCommand {
    SetWaterfallVolumeCommand() : SetVolumeCommand({MixerNames::Waterfall}) {}
};
struct SetCameraDistanceVolumeCommand : SetVolumeCommand {
    SetCameraDistanceVolumeCommand() : SetVolumeCommand({MixerNames::CameraDistance}) {}
};

/// Fades a group to a volume. Asked anew, a running fade heads for the new volume.
class SetVolumeSmoothlyCommand : public SetVolumeCommand {
public:
    // At 2 a second the full way from 0 to 1 takes half a second.
    static constexpr float UsualSpeed = 2; // volume a second

    explicit SetVolumeSmoothlyCommand(const char* group = MixerNames::Master, float speed = UsualSpeed,
                                      float speedToSilence = UsualSpeed)
        : SetVolumeCommand({group}), _speed(speed), _speedToSilence(speedToSilence) {}
    void Execute(const AudioObjectCallback&) override;

protected:
    Task<> Fade();
    TaskScope _fades;

private:
    float _speed, _speedToSilence;
};
// At 0.75 a second the full range takes about 1.3 seconds.
struct SetMusicVolumeSmoothly : SetVolumeSmoothlyCommand {
    SetMusicVolumeSmoothly() : SetVolumeSmoothlyCommand(MixerNames::Music, 0.75f, 0.75f) {}
};
// At 1.5 a second the full range takes about 0.67 seconds, at 0.3 about 3.3 seconds.
struct SetRiverVolumeSmoothlyCommand : SetVolumeSmoothlyCommand {
    SetRiverVolumeSmoothlyCommand() : SetVolumeSmoothlyCommand(MixerNames::River, 1.5f, 0.3f) {}
};
struct SetWaterfallVolumeSmoothlyCommand : SetVolumeSmoothlyCommand {
    SetWaterfallVolumeSmoothlyCommand() : SetVolumeSmoothlyCommand(MixerNames::Waterfall, 1.5f, 0.3f) {}
};

/// Fades everything out, then ends all sounds.
class StopPlayerCommand : public SetVolumeSmoothlyCommand {
public:
    // Can be run without data: `data` then still holds its initial 0, and the inherited default
    // group is Master. As a class apart from SetVolumeSmoothlyCommand it has its own object, with
    // its own goal and its own `_fades`.
    void Execute(const AudioObjectCallback&) override;

private:
    Task<> FadeAndStop();
};

/// Brings the volumes back to what the mixer's authors chose.
class ResetAudioPlayerParams : public IAudioPlayerCommand, public IDependent {
public:
    void Execute(const AudioObjectCallback&) override { AudioPlayer->ClearParams(); }

private:
    Dependency<Tallow::AudioPlayer> AudioPlayer{this};
};

/// Runs audio commands by their class, as in `Execute<PlayEffectCommand>("click")`.
class IAudioCommandsExecuter {
public:
    virtual ~IAudioCommandsExecuter() = default;

    // For a command with data this form uses whatever the last SetData left there.
    template <class TCommand>
    void Execute(const AudioObjectCallback& onCreated = {}) {
        Get<TCommand>().Execute(onCreated);
    }
    // Drops out of overload resolution for commands that have no `Data` type.
    template <class TCommand>
    void Execute(typename TCommand::Data data, const AudioObjectCallback& onCreated = {}) {
        // Nothing may run between these two calls that sets data on the same command, or its data
        // would be played instead.
        Get<TCommand>().SetData(std::move(data));
        Get<TCommand>().Execute(onCreated);
    }
    /// Ends with the sound; without a clip at once.
    template <class TCommand>
    Task<> ExecuteAwaitable(const AudioObjectCallback& onCreated, std::stop_token token) {
        return Get<TCommand>().ExecuteAwaitable(onCreated, std::move(token));
    }
    // TCommand must have both SetData and ExecuteAwaitable, as the PlayClipCommand family does; a
    // volume command won't compile here.
    template <class TCommand>
    Task<> ExecuteAwaitable(typename TCommand::Data data, std::stop_token token = {},
                            const AudioObjectCallback& onCreated = {}) {
        Get<TCommand>().SetData(std::move(data));
        return ExecuteAwaitable<TCommand>(onCreated, std::move(token));
    }

protected:
    // Must return an object of exactly the class asked for, or of one derived from it, because Get
    // casts the result unchecked.
    virtual IAudioPlayerCommand& Find(const std::type_info& command) = 0;

private:
    template <class TCommand>
    TCommand& Get() {
        return static_cast<TCommand&>(Find(typeid(TCommand)));
    }
};

/// Holds the one object of each command for the whole run.
class CachedAudioCommandsExecuter : public IAudioCommandsExecuter {
public:
    CachedAudioCommandsExecuter();

protected:
    IAudioPlayerCommand& Find(const std::type_info& command) override;

private:
    template <class... TCommands>
    void Add();
    // The objects live on the heap, so references given out by Find stay good when the map grows.
    OrderedMap<std::type_index, std::unique_ptr<IAudioPlayerCommand>> _commands;
};

} // namespace Tallow
