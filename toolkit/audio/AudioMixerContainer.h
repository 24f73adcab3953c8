#pragma once
#include "platform/scene/SerializableDictionary.h"
#include "platform/sound/AudioMixer.h"
#include "platform/scene/Component.h"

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

/// Between the game's volumes from 0 to 1 and the mixer's decibels from -80 to 0.
namespace AudioPlayerUtils {
float Normalize(float decibels);
float InverseNormalize(float volume);
} // namespace AudioPlayerUtils

/// Holds the mixer for the whole run.
class AudioMixerContainer : public Component {
public:
    AudioMixer& GetMixer() const { return *audioMixer.Value; }
    std::shared_ptr<const AudioMixerGroup> GetGroup(const std::string& name) const { return mixerGroups->Get(name); }
    /// All volumes fall back to what the mixer's authors chose.
    void ClearParams();
    void OnCreated() override;

private:
    Field<std::shared_ptr<AudioMixer>> audioMixer{this, "AudioMixer"};
    Field<SerializableDictionary<std::string, std::shared_ptr<const AudioMixerGroup>>> mixerGroups{this, "MixerGroups"};
};

} // namespace Tallow
