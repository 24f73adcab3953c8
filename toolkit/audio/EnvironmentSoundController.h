#pragma once
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/AudioCommands.h"

/// The one call that plays an effect:
/// `EnvironmentSoundController::AudioRequest<PlayFieldEffectCommand>("chip_fall")`. It keeps sounds from
/// piling up: at most 20 at a time, and of one clip only as many as its entry in the table allows. A refused
/// request is dropped silently.
namespace Tallow::EnvironmentSoundController {

enum class EffectGroup { Effects, FieldEffects };

void Init(Reference<IAudioCommandsExecuter> commandsExecuter);
/// A new scene begins: no clip of the old one counts any more.
void OnDispose();

void Request(EffectGroup group, const std::string& clipName);
/// One sound of a family; all of them count as one clip. `index` wraps at `maxIndex`, unless that is 0.
void IndexedRequest(EffectGroup group, const std::string& familyName, int index, int maxIndex);

template <class TCommand>
constexpr EffectGroup GroupOf =
    std::is_same_v<TCommand, PlayFieldEffectCommand> ? EffectGroup::FieldEffects : EffectGroup::Effects;
template <class TCommand>
void AudioRequest(const std::string& clipName) {
    Request(GroupOf<TCommand>, clipName);
}
template <class TCommand>
void AudioIndexedRequest(const std::string& clipName, int index, int maxIndex) {
    IndexedRequest(GroupOf<TCommand>, clipName, index, maxIndex);
}

} // namespace Tallow::EnvironmentSoundController
