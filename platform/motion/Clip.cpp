/*
 * Turns the text of a clip into tracks, method calls and a length. A track's values are either
 * counted, with one curve for each number, or kept whole beside their times; a track that mixes
 * the two is refused. Values and calls are sorted by time while reading, which the length and the
 * lookups by time rely on. A clip loaded by name goes through a shared cache, while one written in
 * place is made anew at each reading.
 */
#include "platform/motion/Clip.h"

#include "platform/core/AssetCache.h"
#include "platform/core/FromAsset.h"
#include "platform/graphics/Color.h"

#include <boost/json.hpp>

namespace Tallow {
namespace {

/// The numbers of a property's value; none if it can't be counted.
std::vector<float> NumbersOf(const JsonValue& json, std::string_view property) {
    if (json.is_number()) return {json.to_number<float>()};
    if (json.is_bool()) return {json.get_bool() ? 1.f : 0.f};
    if (json.is_array()) {
        std::vector<float> numbers;
        ReadJson(json, numbers);
        if (numbers.empty() || numbers.size() > 4) throw JsonError("Expected up to four numbers");
        return numbers;
    }
    if (!json.is_string()) return {};
    const std::string_view text = json.get_string();
    const bool isCode = text.starts_with('#');
    // Other strings are colours only for properties like color or Image.Color; elsewhere they stay
    // whole, like the name of a sprite.
    if (!isCode && !property.ends_with("olor")) return {};
    const Color color = Color::Parse(text);
    // #rrggbb has 7 characters, so a longer code brings the opacity as a fourth number.
    if (text.ends_with('%') || (isCode && text.size() > 7)) return {color.r, color.g, color.b, color.a};
    return {color.r, color.g, color.b}; // says nothing of the opacity
}

void ReadKeys(const JsonValue& json, ClipTrack& track) {
    std::vector<std::vector<CurveKey>> numbers;
    for (const auto& [time, value] : json.get_object())
        Detail::WithKey(time, [&] {
            CurveKey key = ReadKeyTime(time);
            // Truth values count as 1 and 0 and must not glide through 0.5, so the old one holds
            // until the time of the next key.
            if (value.is_bool() && !key.ease) key.ease = Ease::Hold;
            std::vector<float> counted = NumbersOf(value, track.Property);
            if (counted.empty()) track.Values.emplace_back(key.time, value);
            numbers.resize(std::max(numbers.size(), counted.size()));
            for (size_t i = 0; i < counted.size(); ++i) {
                key.value = counted[i];
                numbers[i].push_back(key);
            }
        });
    // Each number needs a value at every key: a colour of three numbers followed by one of four
    // leaves 2, 2, 2 and 1 entries for two keys, so the track is refused.
    size_t keys = json.get_object().size();
    if (keys == 0) throw JsonError("A track needs a key");
    bool isOfOneKind = track.Values.empty() || numbers.empty();
    for (const auto& number : numbers) isOfOneKind &= number.size() == keys;
    if (!isOfOneKind) throw JsonError("The values are not of one kind");
    track.Numbers.assign(numbers.begin(), numbers.end());
    // Stable, so of two values at one time, as at "0.3" and "0.30", the later in the text comes
    // last and is the one that ValueAt finds.
    std::ranges::stable_sort(track.Values, {}, &std::pair<float, JsonValue>::first);
}

ClipTrack ReadTrack(std::string_view name, const JsonValue& json) {
    ClipTrack track;
    size_t colon = name.find(':');
    if (colon != std::string_view::npos) track.Object = Trim(name.substr(0, colon));
    track.Property = Trim(colon == std::string_view::npos ? name : name.substr(colon + 1));
    // A bare value becomes a single key at 0 and so holds throughout the clip.
    ReadKeys(json.is_object() ? json : JsonObject{{"0", json}}, track);
    // A single number scales x and y alike; without the copy only x would change.
    if (track.Property == "scale" && track.Numbers.size() == 1) track.Numbers.push_back(track.Numbers[0]);
    return track;
}

float LengthOf(const Clip& clip) {
    float length = 0;
    for (const ClipTrack& track : clip.Tracks) {
        if (!track.Values.empty()) length = std::max(length, track.Values.back().first);
        for (const Curve& curve : track.Numbers) length = std::max(length, curve.Length());
    }
    return clip.Calls.empty() ? length : std::max(length, clip.Calls.back().first);
}

} // namespace

glm::vec4 ClipTrack::NumbersAt(float time) const {
    glm::vec4 numbers{};
    for (size_t i = 0; i < Numbers.size(); ++i) numbers[int(i)] = Numbers[i](time);
    return numbers;
}

int ClipTrack::ValueAt(float time) const {
    int place = -1;
    while (place + 1 < int(Values.size()) && Values[size_t(place + 1)].first <= time) ++place;
    return place;
}

std::shared_ptr<const Clip> Clip::Load(std::string_view name) {
    static AssetCache<const Clip> clips;
    return clips.Get(name, [&] {
        const std::string file = "clips/" + std::string(name) + ".json";
        if (!Files::FindAsset(file)) throw JsonError("There is no " + file);
        auto clip = std::make_shared<Clip>(FromAsset<Clip>(file));
        clip->Name = name;
        return clip;
    });
}

std::shared_ptr<const Clip> Clip::Read(const JsonValue& json, std::string name) {
    auto clip = std::make_shared<Clip>();
    clip->Name = std::move(name);
    ReadJson(json, *clip);
    return clip;
}

void JsonForm<Clip>::Read(const JsonValue& json, Clip& clip) {
    for (const auto& [key, value] : Detail::ReadObject(json))
        Detail::WithKey(key, [&] {
            if (key == "length")
                ReadJson(value, clip.Length);
            else if (key == "loop")
                ReadJson(value, clip.IsLooping);
            else if (key == "calls")
                for (const auto& [time, method] : Detail::ReadObject(value))
                    clip.Calls.emplace_back(ReadKeyTime(time).time, Detail::ReadText(method));
            else
                clip.Tracks.push_back(ReadTrack(key, value));
        });
    // Must come before LengthOf, which takes the last call for the latest. Calls at one time keep
    // the order of the text.
    std::ranges::stable_sort(clip.Calls, {}, &std::pair<float, std::string>::first);
    if (clip.Length <= 0) clip.Length = LengthOf(clip);
}

} // namespace Tallow
