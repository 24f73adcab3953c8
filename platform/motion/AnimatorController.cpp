/*
 * Builds animator controllers from JSON and keeps the register of state behaviours that such a
 * text can name. Reading goes in a fixed order: declared parameters, the names of all states, then
 * the settings of each state, whose ways and conditions refer to states and parameters by place.
 * Mistakes in the text end the reading with a JsonError, so no half-read controller is handed out.
 */
#include "platform/motion/AnimatorController.h"

#include "platform/core/AssetCache.h"
#include "platform/core/FromAsset.h"
#include "platform/motion/Extends.h"

#include <boost/json.hpp>

namespace Tallow {
namespace {

std::map<std::string, StateBehaviour::Reader, std::less<>>& Behaviours() {
    // Made at the first call, so behaviours can register while statics of other files are still
    // being set up, in whatever order.
    static std::map<std::string, StateBehaviour::Reader, std::less<>> readers;
    return readers;
}

template <class Items>
std::optional<size_t> PlaceOf(const Items& items, std::string_view name) {
    // The first item of that name wins. The lambda gives back a view, so no name is copied.
    auto found =
        std::ranges::find(items, name, [](const auto& item) -> std::string_view { return item.Name; });
    return found == items.end() ? std::nullopt : std::optional(size_t(found - items.begin()));
}

/// Reads a controller's text. Ways may lead to states further down, so the names of all come first.
class ControllerReader {
public:
    explicit ControllerReader(JsonObject text) : _text(std::move(text)) {}

    std::shared_ptr<const AnimatorController> Read() {
        Detail::RefuseUnknown(_text, {"parameters", "clips", "states"});
        Section("parameters", [&](std::string_view name, const JsonValue& start) {
            // A start of true counts as 1 and false as 0, since all parameters are kept as floats.
            float number = start.is_bool() ? float(start.get_bool()) : float(Detail::ReadNumber(start));
            // Declared parameters are no triggers, so they keep their value when a way is taken.
            _made->Parameters.push_back({std::string(name), false, number});
        });
        // From here on the list of states doesn't grow, so the reference that ReadState holds into
        // it stays valid.
        Section("states", [&](std::string_view name, const JsonValue&) {
            _made->States.push_back({std::string(name)});
        });
        if (_made->States.empty()) throw JsonError("A controller needs a state");
        // The second walk meets the states in the same order as the first, so counting gives each
        // its place.
        size_t place = 0;
        Section("states", [&](std::string_view, const JsonValue& state) {
            ReadState(place++, Detail::ReadObject(state));
        });
        return _made;
    }

    /// A clip without a state is a slip in one of their names.
    void RefuseUnplayed(const JsonObject& own) const {
        // Call this after Read, which notes the clips that states use. It takes a text of its own
        // so that only the clips in that text are checked.
        if (const JsonValue* clips = own.if_contains("clips"))
            for (const auto& [name, clip] : clips->get_object())
                if (!_played.contains(name))
                    throw JsonError("clips." + std::string(name) + ": No state plays it");
    }

private:
    template <class Function>
    void Section(std::string_view section, Function function) {
        // A section that is left out counts as empty.
        const JsonValue* items = _text.if_contains(section);
        if (!items) return;
        Detail::WithKey(section, [&] {
            for (const auto& [name, item] : Detail::ReadObject(*items))
                Detail::WithKey(name, [&] { function(name, item); });
        });
    }

    void ReadState(size_t place, const JsonObject& text) {
        AnimatorController::State& state = _made->States[place];
        // Unless told otherwise, a state plays the clip of this controller that bears its name. It
        // is optional: without one the state gets an empty clip and no file is looked for.
        state.Clip = ReadClip(state.Name, JsonValue(state.Name), true);
        for (const auto& [key, value] : text)
            Detail::WithKey(key, [&] {
                // Under "on" stand the conditions that lead here from any state, under "then" the
                // state that follows when the clip is over, and under "to" other states with their
                // conditions. So "to": {"Run": "Speed > 0.5"} makes one way from this state to
                // Run.
                if (key == "clip")
                    state.Clip = ReadClip(state.Name, value);
                else if (key == "speed")
                    ReadJson(value, state.Speed);
                else if (key == "on")
                    _made->WaysFromAny.push_back({place, ReadConditions(value)});
                else if (key == "then")
                    state.Ways.push_back({FindState(Detail::ReadText(value)), {}, true});
                else if (key == "to")
                    for (const auto& [name, when] : Detail::ReadObject(value))
                        state.Ways.push_back({FindState(name), ReadConditions(when)});
                else if (key == "enter")
                    for (const auto& [name, fields] : Detail::ReadObject(value))
                        state.Behaviours.push_back(StateBehaviour::Read(name, fields));
                else
                    throw JsonError("States have no such setting");
            });
    }

    /// Written in place, or named: one of this controller's clips, else a file.
    std::shared_ptr<const Clip> ReadClip(const std::string& state, const JsonValue& json,
                                         bool isOptional = false) {
        if (json.is_object()) return Clip::Read(json, state);
        std::string name = Detail::ReadText(json);
        // The controller's own clips hide a file of the same name. Those found here are noted for
        // RefuseUnplayed.
        if (const JsonValue* clips = _text.if_contains("clips"))
            if (const JsonValue* own = Detail::ReadObject(*clips).if_contains(name))
                return _played.insert(name), Clip::Read(*own, name);
        // The animator reads the length of a state's clip without asking whether there is one, so
        // a state without a clip gets this shared empty one and not null.
        static const auto none = std::make_shared<const Clip>();
        return isOptional || json.is_null() ? none : Clip::Load(name);
    }

    size_t FindState(std::string_view name) {
        // Unlike a parameter, a state isn't made by being mentioned.
        if (auto place = _made->FindState(name)) return *place;
        throw JsonError("There is no state " + std::string(name));
    }

    /// "IsOpen, !IsLocked, Speed > 0.5": all must hold.
    std::vector<AnimatorController::Condition> ReadConditions(const JsonValue& json) {
        using Condition = AnimatorController::Condition;
        std::vector<Condition> conditions;
        // "Speed > 0.5, !IsLocked, Jump" gives three conditions: Speed above 0.5, IsLocked equal
        // to 0 and Jump other than 0. Empty parts, as after a comma at the end, are passed over.
        for (const std::string& part : Split(Detail::ReadText(json), ',')) {
            std::string_view text = Trim(part);
            // The sign is looked for first: what stands before it is the parameter, what follows
            // is the limit.
            size_t sign = text.find_first_of("<>");
            if (sign != text.npos)
                conditions.push_back({FindParameter(Trim(text.substr(0, sign))),
                                      text[sign] == '>' ? Condition::Above : Condition::Below,
                                      float(ParseNumber(Trim(text.substr(sign + 1))))});
            else if (text.starts_with('!'))
                conditions.push_back({FindParameter(Trim(text.substr(1))), Condition::IsNotSet});
            else if (!text.empty())
                conditions.push_back({FindParameter(text), Condition::IsSet});
        }
        // Without conditions the way would be open at once from every state but its target.
        if (conditions.empty()) throw JsonError("Expected a condition");
        return conditions;
    }

    /// A name that isn't among the parameters is a trigger.
    size_t FindParameter(std::string_view name) {
        // The first mention adds the trigger with a start of 0 and later ones find the same place.
        // Being a trigger, it falls back to 0 when a way that asks for it is taken. Parameters
        // must therefore be read before the states, or a declared one would be taken for a trigger
        // here.
        if (auto place = _made->FindParameter(name)) return *place;
        _made->Parameters.push_back({std::string(name), true, 0});
        return _made->Parameters.size() - 1;
    }

    // Kept while reading, because states look up their clips in it.
    JsonObject _text;
    std::shared_ptr<AnimatorController> _made = std::make_shared<AnimatorController>();
    std::set<std::string, std::less<>> _played; // of its clips
};

// "hero" becomes "animators/hero.json".
std::string FileOf(std::string_view name) { return "animators/" + std::string(name) + ".json"; }

} // namespace

bool StateBehaviour::Register(std::string name, Reader read) {
    // False if the name is taken; the reader registered first then stays.
    return Behaviours().emplace(std::move(name), read).second;
}

std::shared_ptr<const StateBehaviour> StateBehaviour::Read(std::string_view name, const JsonValue& fields) {
    auto found = Behaviours().find(name);
    if (found == Behaviours().end()) throw JsonError("There is no such state behaviour");
    std::shared_ptr<const StateBehaviour> behaviour;
    // The reader runs inside WithKey, so the result comes out through the variable above.
    Detail::WithKey(name, [&] { behaviour = found->second(fields); });
    return behaviour;
}

std::optional<size_t> AnimatorController::FindState(std::string_view name) const {
    return PlaceOf(States, name);
}
std::optional<size_t> AnimatorController::FindParameter(std::string_view name) const {
    return PlaceOf(Parameters, name);
}

std::shared_ptr<const AnimatorController> AnimatorController::Load(std::string_view name) {
    static AssetCache<const AnimatorController> controllers;
    return controllers.Get(
        name, [&] { return FromAsset<std::shared_ptr<const AnimatorController>>(FileOf(name)); });
}

std::shared_ptr<const AnimatorController> AnimatorController::Read(const JsonValue& json) {
    const JsonObject& text = Detail::ReadObject(json);
    // The reader works on the text together with what it extends.
    ControllerReader reader(WithExtended(text, "animators"));
    auto controller = reader.Read();
    // Gets the text as written, without what it extends: an inherited clip may go unplayed here,
    // as when this controller gives the state another one.
    reader.RefuseUnplayed(text);
    return controller;
}

} // namespace Tallow
