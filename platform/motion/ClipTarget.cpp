/*
 * Ties a clip's track to what it changes, a property of an object or a field of a component,
 * handled either as up to four numbers or as a whole field. The constructor looks it up by name,
 * Begin notes the present value, Show writes the track's, and End puts the note back. When one
 * clip follows another on the same property the note is handed on, so End still brings back the
 * value from before the first. A target that was not found, or whose object or component is gone,
 * ignores Show and End.
 */
#include "platform/motion/ClipTarget.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/interface/Canvas.h"

namespace Tallow {
namespace {

template <auto Getter, auto Setter, int Place>
Property Part(SceneObject& object) {
    return PartOf<Getter, Setter>(object, Place);
}

constexpr auto Position = &SceneObject::LocalPosition;
constexpr auto SetPosition = &SceneObject::SetLocalPosition;
constexpr auto Scale = &SceneObject::LocalScale;
constexpr auto SetScale = &SceneObject::SetLocalScale;

const std::pair<std::string_view, Property (*)(SceneObject&)> ObjectProperties[] = {
    {"position", PropertyOf<Position, SetPosition, SceneObject>},
    {"x", Part<Position, SetPosition, 0>},
    {"y", Part<Position, SetPosition, 1>},
    {"z", Part<Position, SetPosition, 2>},
    {"rotation", Part<&SceneObject::LocalAngles, &SceneObject::SetLocalAngles, 2>},
    {"scale", PropertyOf<Scale, SetScale, SceneObject>},
    {"scaleX", Part<Scale, SetScale, 0>},
    {"scaleY", Part<Scale, SetScale, 1>},
    {"active", PropertyOf<&SceneObject::IsActive, &SceneObject::SetActive, SceneObject>},
};

/// The numbers of a field, if its type has any.
template <class... Types>
Property NumbersOf(FieldBase& field) {
    // Stays without a getter if no type fits, which tells FindField to handle the field as a
    // whole.
    Property numbers;
    auto tryType = [&]<class T>(T*) {
        if (field.Type() != typeid(T)) return;
        T& value = static_cast<Field<T>&>(field).Value;
        // Both functions refer into the field itself, so they may run only while the component
        // lives; Begin, Show and End ask IsAlive first.
        numbers = {[&value] { return ToNumbers(value); },
                   [&value](const glm::vec4& to) { value = FromNumbers<T>(to); }};
    };
    (tryType(static_cast<Types*>(nullptr)), ...);
    return numbers;
}

} // namespace

ClipTarget::ClipTarget(SceneObject& root, const ClipTrack& track)
    : _track(&track), _object(track.Object.empty() ? &root : root.Find(track.Object)) {
    _isFound = _object && Find(track.Property);
    if (!_isFound)
        QLog::LoggerOf<"Clip">().Warn("There is no " + track.Object + (track.Object.empty() ? "" : ": ") +
                                      track.Property + " on " + root.Path());
}

void ClipTarget::Begin(SceneObject& root, const ClipTarget* before) {
    if (before && !before->IsAlive()) before = nullptr;
    // Only a target that was once found is looked up again, so one that never was gives no second
    // warning.
    if (_isFound && !IsAlive()) *this = ClipTarget(root, *_track);
    // Lets Show write a whole field again, even if the value is the one shown last.
    _shown = -1;
    if (!IsAlive()) return;
    if (before) {
        // If alpha was 1 and the earlier clip has brought it to 0.3, the note stays 1.
        _numbersBefore = before->_numbersBefore;
        _restoreField = before->_restoreField;
    } else if (_field) {
        _restoreField = _field->Keep();
    } else {
        _numbersBefore = _numbers.Get();
    }
}

bool ClipTarget::Find(std::string_view name) {
    for (const auto& [known, make] : ObjectProperties)
        if (known == name) {
            _numbers = make(*_object);
            return !_track->Numbers.empty();
        }
    size_t dot = name.find('.');
    std::string_view className = dot == name.npos ? std::string_view() : name.substr(0, dot);
    std::string fieldName(name.substr(dot == name.npos ? 0 : dot + 1));
    bool isEnabled = fieldName == "enabled" && dot != name.npos;
    fieldName[0] = char(std::toupper(fieldName[0]));
    // A plain alpha means that of the group if there is one, even if another component with a
    // colour comes first.
    if (className.empty() && fieldName == "Alpha" && _object->Get<CanvasGroup>()) className = "CanvasGroup";
    for (Component* component : _object->Components()) {
        if (!className.empty() && component->Class().Name != className) continue;
        if (isEnabled) _numbers = PropertyOf<&Component::IsEnabled, &Component::SetEnabled>(*component);
        if (!isEnabled && !FindField(*component, fieldName)) continue;
        _component = component;
        // The component's handle is empty both when it has gone and when there never was one; this
        // tells the two apart.
        _isOfComponent = true;
        return true;
    }
    return false;
}

bool ClipTarget::FindField(Component& component, std::string_view name) {
    FieldBase* field = component.FindField(name);
    if (!field && name == "Alpha") { // that of its colour
        field = component.FindField("Color");
        if (!field || field->Type() != typeid(Color)) return false;
        float& alpha = static_cast<Field<Color>*>(field)->Value.a;
        _numbers = {[&alpha] { return ToNumbers(alpha); }, [&alpha](const glm::vec4& to) { alpha = to.x; }};
        return true;
    }
    if (!field) return false;
    _numbers = NumbersOf<float, Color, bool, int, glm::vec2, glm::vec3, glm::vec4>(*field);
    if (!_numbers.Get) _field = field;
    // The track must suit the field: curves for a field that can't be counted, or whole values for
    // a number, are as good as not found.
    return _field ? !_track->Values.empty() : !_track->Numbers.empty();
}

void ClipTarget::Show(float time) {
    if (!IsAlive()) return;
    if (_field) {
        int place = _track->ValueAt(time);
        // The field is read only when another value comes into force. Before the first key the
        // place is -1, and the field is left alone.
        if (place == std::exchange(_shown, place) || place < 0) return;
        _field->Read(_track->Values[size_t(place)].second);
    } else {
        glm::vec4 all = _numbers.Get(), numbers = _track->NumbersAt(time);
        // Replaces only the numbers that the track has, so a colour of three numbers keeps the
        // opacity that is there now.
        for (size_t i = 0; i < _track->Numbers.size(); ++i) all[int(i)] = numbers[int(i)];
        _numbers.Set(all);
    }
    if (_component) _component->OnFieldsSet();
}

void ClipTarget::End() {
    // A clip that hides its own object has hidden it for good.
    if (!IsAlive() || (_track->Object.empty() && _track->Property == "active")) return;
    if (_field)
        _restoreField();
    else
        _numbers.Set(_numbersBefore);
    if (_component) _component->OnFieldsSet();
}

} // namespace Tallow
