/*
 * Reads rigs of bones, slots, skins and clips from JSON and works out how they stand at a time in
 * a clip. Reading turns names into indexes: parents always come before their children in the list
 * of bones, and each clip has one target per track in the same order. A pose starts from the rig
 * at rest and lays the clip's values on it; two poses can be blended, and a pose then gives one
 * matrix per bone. The posing code relies on both orders without checking them.
 */
#include "platform/motion/Rig.h"

#include "platform/core/AssetCache.h"
#include "platform/core/FromAsset.h"
#include "platform/core/Vectors.h"
#include "platform/motion/Extends.h"
#include "platform/motion/Property.h"

#include <boost/json.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/trigonometric.hpp>

namespace Tallow {

/// Reads a rig's text. A bone may hang on one further down, so it sorts them first.
class Rig::Reader {
public:
    std::shared_ptr<const Rig> Read(const JsonObject& text) {
        // Sections may come in any order in the text. Slots name bones, dyes name slots and clips
        // name both, so those three wait until this pass has read the bones.
        for (const auto& [section, items] : text)
            Detail::WithKey(section, [&] {
                if (section == "bones")
                    ReadBones(Detail::ReadObject(items));
                else if (section == "mix")
                    ReadJson(items, _rig->_mix);
                else if (section == "skins")
                    ReadJson(items, _rig->_skins);
                else if (section != "slots" && section != "dyes" && section != "clips")
                    throw JsonError("Rigs have no such section");
            });
        if (_rig->_bones.empty()) throw JsonError("A rig needs a bone");
        ForEach(text, "slots", [&](const std::string& name, const JsonValue& slot) { ReadSlot(name, slot); });
        ForEach(text, "dyes", [&](const std::string& color, const JsonValue& slots) { Dye(color, slots); });
        ForEach(text, "clips", [&](const std::string& name, const JsonValue& clip) { ReadClip(name, clip); });
        return _rig;
    }

private:
    template <class Function>
    static void ForEach(const JsonObject& text, std::string_view section, Function function) {
        // A section that is absent is simply passed over.
        if (const JsonValue* items = text.if_contains(section))
            Detail::WithKey(section, [&] {
                for (const auto& [name, item] : Detail::ReadObject(*items))
                    Detail::WithKey(name, [&] { function(std::string(name), item); });
            });
    }

    void ReadBones(const JsonObject& bones) {
        for (const auto& [name, bone] : bones)
            Detail::WithKey(name, [&] { AddBone(bones, std::string(name), Detail::ReadObject(bone), 0); });
        // Their own pictures lie in the order of the text, whatever hangs on what.
        for (const auto& [name, bone] : bones)
            if (bone.get_object().contains("sprite"))
                AddSlot(std::string(name), BoneOf(name), {}, bone.get_object());
    }

    // Adds a bone's parent before the bone itself, which PlacesOf depends on. If a hand comes
    // first in the text and hangs on an arm, its call puts the arm at 0 and the hand at 1; the
    // arm's own turn then finds it at 0.
    int AddBone(const JsonObject& bones, const std::string& name, const JsonObject& text, size_t depth) {
        if (int known = PlaceOf(_rig->_bones, name); known != None) return known;
        // A chain without a ring can't have more steps than there are bones.
        if (depth > bones.size()) throw JsonError("The bones hang on each other in a ring");
        Bone bone{name};
        if (const JsonValue* on = text.if_contains("on")) {
            const JsonValue* parent = bones.if_contains(Detail::ReadText(*on));
            if (!parent) throw JsonError("There is no bone " + Detail::ReadText(*on));
            bone.Parent = AddBone(bones, Detail::ReadText(*on), Detail::ReadObject(*parent), depth + 1);
        }
        bone.Place = ReadPlace(text);
        _rig->_bones.push_back(std::move(bone));
        return int(_rig->_bones.size()) - 1;
    }

    void ReadSlot(const std::string& name, const JsonValue& json) {
        const JsonObject& text = Detail::ReadObject(json);
        // A slot that doesn't say what it is on hangs on the bone of its own name.
        std::string bone = name;
        if (const JsonValue* on = text.if_contains("on")) bone = Detail::ReadText(*on);
        AddSlot(name, BoneOf(bone), ReadPlace(text), text);
    }

    // A bone's own picture comes here with an empty place, as the bone already carries the
    // position. Those slots are added while the bones are read, so they lie before the ones of the
    // slots section.
    void AddSlot(const std::string& name, int bone, const Place& place, const JsonObject& text) {
        Slot slot{name, bone, place};
        if (const JsonValue* sprite = text.if_contains("sprite"))
            slot.Picture = PictureOf(Detail::ReadText(*sprite));
        if (const JsonValue* color = text.if_contains("color")) ReadJson(*color, slot.Color);
        _rig->_slots.push_back(std::move(slot));
    }

    void Dye(const std::string& color, const JsonValue& names) {
        std::vector<std::string> slots;
        ReadJson(names, slots);
        for (const std::string& name : slots) {
            const int slot = PlaceOf(_rig->_slots, name);
            if (slot == None) throw JsonError("There is no slot " + name);
            // This replaces the color that the slot gave itself, and of two dyes that name a slot
            // the later one counts.
            _rig->_slots[size_t(slot)].Color = Color::Parse(color);
        }
    }

    static Place ReadPlace(const JsonObject& text) {
        // Bones and slots share this list, so it also lets through the keys that are read
        // elsewhere.
        Detail::RefuseUnknown(text, {"on", "position", "rotation", "scale", "sprite", "color"});
        Place place;
        if (const JsonValue* position = text.if_contains("position")) ReadJson(*position, place.Position);
        if (const JsonValue* rotation = text.if_contains("rotation")) ReadJson(*rotation, place.Rotation);
        if (const JsonValue* scale = text.if_contains("scale")) {
            // A single number scales both axes.
            if (scale->is_number())
                place.Scale = glm::vec2(float(Detail::ReadNumber(*scale)));
            else
                ReadJson(*scale, place.Scale);
        }
        return place;
    }

    /// A clip's text on top of those of the earlier clips that it extends.
    JsonObject WithEarlierClips(const JsonObject& text) const {
        JsonObject all;
        std::vector<std::string> bases;
        // One name may stand without a list, so it is wrapped in one here.
        if (const JsonValue* names = text.if_contains("extends"))
            ReadJson(names->is_array() ? *names : JsonValue(boost::json::array{*names}), bases);
        for (const std::string& base : bases) {
            // The texts kept here are already merged, so one lookup brings in a whole chain of
            // clips. Only clips further up are known, which rules out rings.
            const JsonValue* earlier = _clipTexts.if_contains(base);
            if (!earlier) throw JsonError("There is no clip " + base + " above this one");
            // Keys are replaced whole, not merged: if two bases and the clip all have a key, the
            // second base beats the first and the clip beats both.
            for (const auto& [key, value] : earlier->get_object()) all[key] = value;
        }
        for (const auto& [key, value] : text)
            if (key != "extends") all[key] = value;
        return all;
    }

    void ReadClip(const std::string& name, const JsonValue& json) {
        // The right side is worked out first, so a clip that extends its own name doesn't find
        // itself and throws.
        _clipTexts[name] = WithEarlierClips(Detail::ReadObject(json));
        RigClip clip{Clip::Read(_clipTexts[name], name)};
        // One target is added per track, in order, because PoseOf uses the same index for both.
        for (const ClipTrack& track : clip.Clip->Tracks)
            Detail::WithKey(track.Object + ": " + track.Property,
                            [&] { clip.Targets.push_back(TargetOf(track)); });
        _rig->_clips.push_back(std::move(clip));
    }

    Target TargetOf(const ClipTrack& track) {
        static const std::map<std::string, decltype(Target::Property), std::less<>> names{
            {"x", Target::X},           {"y", Target::Y},           {"position", Target::Position},
            {"scaleX", Target::ScaleX}, {"scaleY", Target::ScaleY}, {"scale", Target::Scale},
            {"sprite", Target::Sprite}, {"color", Target::Color},   {"rotation", Target::Rotation},
            {"alpha", Target::Alpha},   {"active", Target::Active},
        };
        auto property = names.find(track.Property);
        if (property == names.end()) throw JsonError("Rigs have no such property");
        Target target{property->second};
        // Properties ordered before Sprite belong to bones, the others to slots; PoseOf makes the
        // same split. BoneOf throws by itself, so the None checked next can only be a missing
        // slot.
        target.Place =
            target.Property < Target::Sprite ? BoneOf(track.Object) : PlaceOf(_rig->_slots, track.Object);
        if (target.Place == None) throw JsonError("There is no slot " + track.Object);
        // Sprite tracks must have values and all other tracks must have none, so both mistakes end
        // here.
        if (track.Values.empty() == (target.Property == Target::Sprite))
            throw JsonError("Values of the wrong kind");
        // Pictures keep the order of the track's values, so an index from ValueAt fits both lists.
        for (const auto& [time, sprite] : track.Values)
            target.Pictures.push_back(PictureOf(Detail::ReadText(sprite)));
        return target;
    }

    template <class Items>
    static int PlaceOf(const Items& items, std::string_view name) {
        auto found =
            std::ranges::find(items, name, [](const auto& item) -> std::string_view { return item.Name; });
        return found == items.end() ? None : int(found - items.begin());
    }
    int BoneOf(std::string_view name) {
        int bone = PlaceOf(_rig->_bones, name);
        if (bone == None) throw JsonError("There is no bone " + std::string(name));
        return bone;
    }
    // Each sprite name is kept once and new ones go to the end, so indexes handed out earlier stay
    // right. An empty name stands for no picture.
    int PictureOf(const std::string& sprite) {
        if (sprite.empty()) return None;
        auto found = std::ranges::find(_rig->_pictures, sprite);
        if (found == _rig->_pictures.end()) found = _rig->_pictures.insert(found, sprite);
        return int(found - _rig->_pictures.begin());
    }

    std::shared_ptr<Rig> _rig = std::make_shared<Rig>();
    JsonObject _clipTexts;
};

// Scales first, then turns, then moves; each brace is a column. With a rotation of 90 and a scale
// of 2 by 1, the point (1, 0) goes to (0, 2) plus the position.
glm::mat4 Rig::Place::Matrix() const {
    float angle = glm::radians(Rotation), cos = std::cos(angle), sin = std::sin(angle);
    return {{cos * Scale.x, sin * Scale.x, 0, 0},
            {-sin * Scale.y, cos * Scale.y, 0, 0},
            {0, 0, 1, 0},
            {Position, 0, 1}};
}

std::shared_ptr<const Rig> Rig::Load(std::string_view name) {
    static AssetCache<const Rig> rigs;
    return rigs.Get(
        name, [&] { return FromAsset<std::shared_ptr<const Rig>>("rigs/" + std::string(name) + ".json"); });
}

std::shared_ptr<const Rig> Rig::Read(const JsonValue& json) {
    // Bases are merged in first, since the reader knows no section called extends and would throw
    // on it.
    return Reader().Read(WithExtended(Detail::ReadObject(json), "rigs"));
}

// Looks in the skin, then in the default one, and falls back on the picture's own name. The
// picture must be a real index, so callers keep None away. The result refers to a string inside
// the rig and is valid only while the rig lives.
const std::string& Rig::Dressed(int picture, const std::string& skin) const {
    const std::string& name = _pictures[size_t(picture)];
    for (const std::string& each : {skin, std::string("default")}) {
        auto known = _skins.find(each);
        if (known == _skins.end()) continue;
        auto sprite = known->second.find(name);
        if (sprite != known->second.end()) return sprite->second;
    }
    return name;
}

std::vector<std::string> Rig::Skins() const {
    std::vector<std::string> names{"default"};
    for (const auto& [name, sprites] : _skins)
        if (name != "default") names.push_back(name);
    return names;
}

// The rig owns the clip that is returned. PoseOf compares this very pointer, so a clip of the same
// name from another rig won't do there.
const Clip* Rig::FindClip(std::string_view name) const {
    for (const RigClip& clip : _clips)
        if (clip.Clip->Name == name) return clip.Clip.get();
    return nullptr;
}

// Values are changes to the rig at rest: positions and rotations are added, scales multiplied. A
// bone resting at 30 degrees with a track at 10 stands at 40. A null clip, or one that isn't this
// rig's, gives the pose at rest.
Rig::Pose Rig::PoseOf(const Clip* clip, float time) const {
    Pose pose;
    for (const Bone& bone : _bones) pose.Bones.push_back(bone.Place);
    for (const Slot& slot : _slots) pose.Slots.emplace_back(slot.Picture, slot.Color);
    auto played = std::ranges::find(_clips, clip, [](const RigClip& each) { return each.Clip.get(); });
    if (played == _clips.end()) return pose;

    for (size_t i = 0; i < played->Targets.size(); ++i) {
        const Target& target = played->Targets[i];
        const ClipTrack& track = clip->Tracks[i];
        glm::vec4 value = track.NumbersAt(time);
        if (target.Property < Target::Sprite) {
            Place& bone = pose.Bones[size_t(target.Place)];
            switch (target.Property) {
            case Target::X: bone.Position.x += value.x; break;
            case Target::Y: bone.Position.y += value.x; break;
            case Target::Position: bone.Position += glm::vec2(value); break;
            case Target::Rotation: bone.Rotation += value.x; break;
            case Target::ScaleX: bone.Scale.x *= value.x; break;
            case Target::ScaleY: bone.Scale.y *= value.x; break;
            default: bone.Scale *= glm::vec2(value);
            }
        } else {
            auto& [picture, color] = pose.Slots[size_t(target.Place)];
            switch (target.Property) {
            case Target::Sprite:
                // A negative index means that no value applies at this time, and the picture from
                // the rest pose stays.
                if (int at = track.ValueAt(time); at >= 0) picture = target.Pictures[size_t(at)];
                break;
            case Target::Color:
                // A color replaces the slot's own, but a track of three numbers leaves the alpha
                // as it is.
                color = {value.r, value.g, value.b, track.Numbers.size() > 3 ? value.a : color.a};
                break;
            case Target::Alpha: color.a *= value.x; break;
            // Active is a switch: above 0.5 the alpha stays, otherwise it becomes 0.
            default: color.a *= value.x > 0.5f;
            }
        }
    }
    return pose;
}

// Both poses must come from the same rig, as bones and slots are matched by index. Pictures can't
// be mixed, so those of `to` show from the start, even at a share of 0.
Rig::Pose Rig::Blend(const Pose& from, const Pose& to, float share) {
    Pose pose = to;
    for (size_t i = 0; i < pose.Bones.size(); ++i) {
        const Place &a = from.Bones[i], &b = to.Bones[i];
        // The remainder turns the shorter way round: from 350 to 10 the difference of -340 becomes
        // 20, so halfway is 360 and not 180.
        pose.Bones[i] = {glm::mix(a.Position, b.Position, share), glm::mix(a.Scale, b.Scale, share),
                         a.Rotation + std::remainder(b.Rotation - a.Rotation, 360.f) * share};
    }
    for (size_t i = 0; i < pose.Slots.size(); ++i)
        pose.Slots[i].second = Lerp(from.Slots[i].second, to.Slots[i].second, share);
    return pose;
}

std::vector<glm::mat4> Rig::PlacesOf(const Pose& pose) const {
    std::vector<glm::mat4> places;
    for (size_t i = 0; i < _bones.size(); ++i) {
        glm::mat4 place = pose.Bones[i].Matrix();
        // The parent's matrix is already in the list because parents come first, and it includes
        // all bones above it.
        places.push_back(_bones[i].Parent == None ? place : places[size_t(_bones[i].Parent)] * place);
    }
    return places;
}

} // namespace Tallow
