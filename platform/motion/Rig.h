#pragma once
#include "platform/graphics/Color.h"
#include "platform/motion/Clip.h"

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>

namespace Tallow {

/// A figure made of pictures that hang on bones, with the clips that move it: text in
/// `assets/rigs/NAME.json`. docs/animation.md tells how to write one.
class Rig {
public:
    static constexpr int None = -1;

    /// A place in relation to a parent.
    struct Place {
        glm::vec2 Position{0}, Scale{1};
        float Rotation = 0; // degrees

        glm::mat4 Matrix() const;
        bool operator==(const Place&) const = default;
    };
    struct Bone {
        std::string Name;
        int Parent = None;
        Rig::Place Place;
    };
    /// A picture on a bone. Those further on are drawn over those before.
    struct Slot {
        std::string Name;
        int Bone = None;
        Rig::Place Place;
        int Picture = None;
        Tallow::Color Color;
    };
    /// How the figure stands at one moment.
    struct Pose {
        std::vector<Place> Bones;
        std::vector<std::pair<int, Color>> Slots; // picture and colour
    };

    static std::shared_ptr<const Rig> Load(std::string_view name);
    static std::shared_ptr<const Rig> Read(const JsonValue& json);

    const std::vector<Bone>& Bones() const { return _bones; }
    const std::vector<Slot>& Slots() const { return _slots; }
    /// The sprites' names, by the numbers that slots and poses use.
    const std::vector<std::string>& Pictures() const { return _pictures; }
    /// The sprite that a skin puts in a picture's place; the skin "default" is part of all others.
    const std::string& Dressed(int picture, const std::string& skin) const;
    bool HasSkin(const std::string& skin) const { return skin == "default" || _skins.contains(skin); }
    std::vector<std::string> Skins() const;
    /// Seconds in which one clip passes into the next.
    float Mix() const { return _mix; }

    const Clip* FindClip(std::string_view name) const;
    /// The figure as it was drawn, changed by a clip if there is one.
    Pose PoseOf(const Clip* clip, float time) const;
    /// Between two poses; pictures are those of the second.
    static Pose Blend(const Pose& from, const Pose& to, float share);
    /// Where each bone of a pose is in the figure.
    std::vector<glm::mat4> PlacesOf(const Pose& pose) const;

private:
    class Reader;
    /// What a clip's track changes: one property of a bone or slot.
    struct Target {
        enum { X, Y, Position, Rotation, ScaleX, ScaleY, Scale, Sprite, Color, Alpha, Active } Property;
        int Place;
        std::vector<int> Pictures;
    };
    struct RigClip {
        std::shared_ptr<const Tallow::Clip> Clip;
        std::vector<Target> Targets; // one for each track
    };

    std::vector<Bone> _bones; // parents before their children
    std::vector<Slot> _slots;
    std::vector<std::string> _pictures;
    std::map<std::string, std::map<std::string, std::string>> _skins;
    std::vector<RigClip> _clips;
    float _mix = 0;
};

template <>
struct JsonForm<std::shared_ptr<const Rig>> : AnimationForm<Rig> {};

} // namespace Tallow
