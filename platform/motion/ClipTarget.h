#pragma once
#include "platform/motion/Clip.h"
#include "platform/motion/Property.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// What a clip's track changes, found on the animated object, or on a child of it, by name:
///   - position, x, y, z, rotation (degrees), scale, scaleX, scaleY, active
///   - a field of its components: color, alpha, sprite, fillAmount; or exactly: Image.FillAmount
///   - Image.enabled
class ClipTarget {
public:
    /// One that isn't there gives a warning, and showing it does nothing.
    ClipTarget(SceneObject& root, const ClipTrack& track);

    /// Notes the value that is there now, or takes over the note of another one on the same property. If what
    /// it changed is gone by now, it looks for what took the place.
    void Begin(SceneObject& root, const ClipTarget* before);
    /// Sets the property to the track's value at a time.
    void Show(float time);
    /// Brings back the noted value.
    void End();

    bool IsSame(const ClipTarget& other) const {
        return _track->Property == other._track->Property && _track->Object == other._track->Object;
    }

private:
    bool IsAlive() const { return _isFound && _object && (!_isOfComponent || _component); }
    bool Find(std::string_view name);
    bool FindField(Component& component, std::string_view name);

    const ClipTrack* _track;
    Handle<SceneObject> _object;
    Handle<Component> _component;
    bool _isFound, _isOfComponent = false;
    Property _numbers;           // of what can be counted
    FieldBase* _field = nullptr; // of the rest
    int _shown = -1;             // of the track's values
    glm::vec4 _numbersBefore{};
    std::function<void()> _restoreField;
};

} // namespace Tallow
