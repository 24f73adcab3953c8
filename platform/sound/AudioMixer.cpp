/*
 * Reads mixers from JSON and answers for the loudness of their groups. `Load` keeps each mixer for
 * good, which also keeps the plain `In` pointers between its groups valid. The level functions
 * change only `Level`; nothing is pushed to the sounds at play, which ask for `Gain` again when
 * their sources refresh.
 */
#include "platform/sound/AudioMixer.h"

#include "platform/core/Files.h"

#include <boost/json.hpp>
#include <cmath>

namespace Tallow {

// Multiplies the factors from here outwards: -6 dB gives about 0.5, and inside a group at -20 dB,
// which gives 0.1, about 0.05 is left. A silent group anywhere on the way makes the whole product
// 0. The chain ends, since `Read` links a group only to one above it.
float AudioMixerGroup::Gain() const {
    if (Level <= AudioMixer::Silence) return 0;
    return std::pow(10.f, Level / 20) * (In ? In->Gain() : 1);
}

std::shared_ptr<AudioMixer> AudioMixer::Load(std::string_view path) {
    // Kept, since levels last as long as the game.
    static std::map<std::string, std::shared_ptr<AudioMixer>, std::less<>> mixers;
    // If reading throws, the place stays empty, and the next call tries again.
    auto& mixer = mixers.try_emplace(std::string(path)).first->second;
    if (!mixer) {
        std::string file = std::string(path) + ".json";
        Detail::WithKey(file, [&] { mixer = Read(ParseJson(Files::ReadAsset(file))); });
    }
    return mixer;
}

std::shared_ptr<AudioMixer> AudioMixer::Read(const JsonValue& json) {
    auto mixer = std::make_shared<AudioMixer>();
    for (const auto& [name, settings] : Detail::ReadObject(json))
        Detail::WithKey(name, [&] {
            auto group = std::make_shared<AudioMixerGroup>(name);
            for (const auto& [key, value] : Detail::ReadObject(settings)) {
                if (key == "in") {
                    // The group itself joins the list only after its settings are read, so it can
                    // be neither in itself nor in a later one. The list may grow, but the groups
                    // stay where they are, so the pointer holds.
                    auto outer = mixer->FindGroup(Detail::ReadText(value));
                    if (!outer) throw JsonError("There is no group " + Detail::ReadText(value) + " above");
                    group->In = outer.get();
                } else if (key == "level") {
                    ReadJson(value, group->AuthoredLevel);
                } else if (key == "yields") {
                    ReadJson(value, group->Yields);
                } else {
                    throw JsonError("Groups have no " + std::string(key));
                }
            }
            group->Level = group->AuthoredLevel;
            // The first group gets lane 1; lane 0 is left to sounds without a group.
            group->Lane = int(mixer->_groups.size()) + 1;
            mixer->_groups.push_back(std::move(group));
        });
    return mixer;
}

std::shared_ptr<const AudioMixerGroup> AudioMixer::FindGroup(std::string_view name) const {
    for (const auto& group : _groups)
        if (group->Name == name) return group;
    return nullptr;
}

AudioMixerGroup* AudioMixer::GroupOf(std::string_view parameter) const {
    for (const auto& group : _groups)
        if (parameter == group->Name + "Volume") return group.get();
    return nullptr;
}

bool AudioMixer::SetFloat(std::string_view parameter, float decibels) {
    AudioMixerGroup* group = GroupOf(parameter);
    // Taken as it is, without limits; `Gain` treats whatever is too low as silence.
    if (group) group->Level = decibels;
    return group != nullptr;
}

std::optional<float> AudioMixer::GetFloat(std::string_view parameter) const {
    const AudioMixerGroup* group = GroupOf(parameter);
    return group ? std::optional(group->Level) : std::nullopt;
}

void AudioMixer::ClearFloat(std::string_view parameter) {
    if (AudioMixerGroup* group = GroupOf(parameter)) group->Level = group->AuthoredLevel;
}

void JsonForm<std::shared_ptr<AudioMixer>>::Read(const JsonValue& json, std::shared_ptr<AudioMixer>& value) {
    std::string path = Detail::ReadText(json);
    value = path.empty() ? nullptr : AudioMixer::Load(path);
}

void JsonForm<std::shared_ptr<const AudioMixerGroup>>::Read(const JsonValue& json,
                                                            std::shared_ptr<const AudioMixerGroup>& value) {
    std::string path = Detail::ReadText(json);
    size_t slash = path.rfind('/');
    value = nullptr;
    if (path.empty()) return;
    // Cut at the last slash, as the mixer's own path may have some: "Audio/Mixer/Music" is "Music"
    // in "Audio/Mixer". Without a slash no group is found, which is an error.
    if (slash != path.npos)
        value = AudioMixer::Load(path.substr(0, slash))->FindGroup(path.substr(slash + 1));
    if (!value) throw JsonError("There is no mixer group " + path);
}

} // namespace Tallow
