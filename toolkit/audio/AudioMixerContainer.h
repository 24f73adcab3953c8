#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/SerializableDictionary.h"
#include "platform/sound/AudioMixer.h"

namespace Tallow {

/// The groups that sounds play on. The loudness of each is the mixer's parameter of that name plus "Volume".
namespace MixerNames {
inline constexpr const char* Master = "Master";
inline constexpr const char* Effects = "Effects";
inline constexpr const char* Music = "Music";
inline constexpr const char* FieldEffects = "FieldEffects";
inline constexpr const char* Waterfall = "Waterfall";
inline constexpr const char* River = "River";
inline constexpr const char* CameraDistance = "CameraDistance";
} // namespace MixerNames

/// Holds the mixer for the whole run.
class AudioMixerContainer : public Component {
public:
    AudioMixer& GetMixer() const { return *_audioMixer.Value; }
    std::shared_ptr<const AudioMixerGroup> GetGroup(const std::string& name) const {
        return _mixerGroups->Get(name);
    }
    /// All volumes fall back to what the mixer's authors chose.
    void ClearParams();
    void OnCreated() override;

private:
    Field<std::shared_ptr<AudioMixer>> _audioMixer{this, "AudioMixer"};
    Field<SerializableDictionary<std::string, std::shared_ptr<const AudioMixerGroup>>> _mixerGroups{
        this, "MixerGroups"};
};

} // namespace Tallow
