#pragma once
#include "platform/motion/Curve.h"

#include <glm/vec4.hpp>

namespace Tallow {

/// What a clip does to one property: numbers that run along curves, or values that change at their times.
struct ClipTrack {
    std::string Object;   // the path of a child, or none for the animated object itself
    std::string Property; // as ClipTarget knows them
    std::vector<Curve> Numbers;
    std::vector<std::pair<float, JsonValue>> Values; // of what can't be counted, like sprites

    glm::vec4 NumbersAt(float time) const;
    /// The place of the value in force, or none before the first.
    int ValueAt(float time) const;
};

/// Changes of an object, its children and components over time. docs/animation.md tells how to write one.
///
///     { "loop": true, "length": 1.2,
///       "scale": {"0": 1, "0.3 OutBack": 1.2, "1": 1},
///       "Body/Glow: alpha": {"0.5": 0, "0.7": 1},
///       "calls": {"0.3": "ShowPrize"} }
struct Clip {
    std::string Name;
    float Length = 0; // seconds; of the longest track if the text names none
    bool IsLooping = false;
    std::vector<ClipTrack> Tracks;
    std::vector<std::pair<float, std::string>> Calls; // methods of the animated object's components

    /// The clip in `assets/clips/NAME.json`, shared while anyone holds it.
    static std::shared_ptr<const Clip> Load(std::string_view name);
    static std::shared_ptr<const Clip> Read(const JsonValue& json, std::string name = "");
};

template <>
struct JsonForm<Clip> {
    static void Read(const JsonValue& json, Clip& value);
};
/// Animations are written in place, or as the name of their file.
template <class T>
struct AnimationForm {
    static void Read(const JsonValue& json, std::shared_ptr<const T>& value) {
        if (json.is_null())
            value = nullptr;
        else if (json.is_string())
            value = T::Load(json.get_string());
        else
            value = T::Read(json);
    }
};
template <>
struct JsonForm<std::shared_ptr<const Clip>> : AnimationForm<Clip> {};

} // namespace Tallow
