#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// Sounds that are made louder and softer together. A group may be part of another one.
struct AudioMixerGroup {
    std::string Name;
    const AudioMixerGroup* In = nullptr;
    float AuthoredLevel = 0, Level = 0; // decibels
    bool Yields = false;                // steps back a little while the others are loud
    int Lane = 0;                       // where its sounds are added up, from 1 on

    /// The factor for a sound of this group: 1 at 0 dB, silence from -80 dB down.
    float Gain() const;
};

/// The groups that sounds play through, as text in the asset `PATH.json`: {"Master": {}, "Music": {"in":
/// "Master", "level": -3, "yields": true}}. The level of a group is the parameter named after it,
/// "MusicVolume".
class AudioMixer {
public:
    static constexpr float Silence = -80;

    /// The mixer at that path, one for the whole game.
    static std::shared_ptr<AudioMixer> Load(std::string_view path);
    static std::shared_ptr<AudioMixer> Read(const JsonValue& json);

    /// The group of that name, or none.
    std::shared_ptr<const AudioMixerGroup> FindGroup(std::string_view name) const;

    /// False if there is no such parameter.
    bool SetFloat(std::string_view parameter, float decibels);
    std::optional<float> GetFloat(std::string_view parameter) const;
    /// Back to the authored value.
    void ClearFloat(std::string_view parameter);

private:
    AudioMixerGroup* GroupOf(std::string_view parameter) const;
    std::vector<std::shared_ptr<AudioMixerGroup>> _groups;
};

template <>
struct JsonForm<std::shared_ptr<AudioMixer>> {
    static void Read(const JsonValue& json, std::shared_ptr<AudioMixer>& value);
};
/// Templates write a group as the path of its mixer and its name: "Audio/Mixer/Music".
template <>
struct JsonForm<std::shared_ptr<const AudioMixerGroup>> {
    static void Read(const JsonValue& json, std::shared_ptr<const AudioMixerGroup>& value);
};

} // namespace Tallow
