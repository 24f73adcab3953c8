/*
 * Turns requests to move, scale, turn or recolor an object into the general tweens To, By and
 * Along. Each call wraps a getter and setter pair as a Property of four numbers and passes it on
 * with the object. The properties hold the object by reference, so they must not be used once it
 * is gone.
 */
#include "platform/graphics/Material.h"
#include "platform/motion/Tween.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {
namespace {

Property PositionOf(SceneObject& object) {
    return PropertyOf<&SceneObject::Position, &SceneObject::SetPosition>(object);
}
Property LocalPositionOf(SceneObject& object) {
    return PropertyOf<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition>(object);
}

} // namespace

Tween Tween::Move(SceneObject& object, const glm::vec3& to, float seconds) {
    return To(object, PositionOf(object), ToNumbers(to), seconds);
}
Tween Tween::Move(SceneObject& object, Axis axis, float to, float seconds) {
    // The setter reads the whole position anew and replaces one number, so tweens on other axes
    // can run at the same time. The axis is used as an index into the vector.
    return To(object, PartOf<&SceneObject::Position, &SceneObject::SetPosition>(object, int(axis)),
              ToNumbers(to), seconds);
}
Tween Tween::MoveBy(SceneObject& object, const glm::vec3& by, float seconds) {
    return By(object, PositionOf(object), ToNumbers(by), seconds);
}

Tween Tween::LocalMove(SceneObject& object, const glm::vec3& to, float seconds) {
    return To(object, LocalPositionOf(object), ToNumbers(to), seconds);
}
Tween Tween::LocalMove(SceneObject& object, Axis axis, float to, float seconds) {
    return To(object, PartOf<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition>(object, int(axis)),
              ToNumbers(to), seconds);
}
Tween Tween::LocalMoveBy(SceneObject& object, const glm::vec3& by, float seconds) {
    return By(object, LocalPositionOf(object), ToNumbers(by), seconds);
}
Tween Tween::LocalMoveAlong(SceneObject& object, std::span<const glm::vec3> waypoints, float seconds) {
    return Along(object, LocalPositionOf(object), waypoints, seconds);
}

Tween Tween::Scale(SceneObject& object, const glm::vec3& to, float seconds) {
    return To(object, PropertyOf<&SceneObject::LocalScale, &SceneObject::SetLocalScale>(object),
              ToNumbers(to), seconds);
}
// The amount is added, not multiplied: a scale of 2 by 1 ends at 3.
Tween Tween::ScaleBy(SceneObject& object, const glm::vec3& by, float seconds) {
    return By(object, PropertyOf<&SceneObject::LocalScale, &SceneObject::SetLocalScale>(object),
              ToNumbers(by), seconds);
}
// The angles are added as plain numbers and no shorter way round is sought.
Tween Tween::RotateBy(SceneObject& object, const glm::vec3& by, float seconds) {
    return By(object, PropertyOf<&SceneObject::LocalAngles, &SceneObject::SetLocalAngles>(object),
              ToNumbers(by), seconds);
}

Tween Tween::MaterialFloat(Material& material, const PropertyName& name, float to, float seconds) {
    // The name is copied because the caller's may be gone when the tween runs. Inside the setter,
    // `to` is the value of the moment and not the target.
    Property value{[&material, name] { return ToNumbers(material.GetFloat(name)); },
                   [&material, name](const glm::vec4& to) { material.SetFloat(name, to.x); }};
    return To(material, std::move(value), ToNumbers(to), seconds);
}

} // namespace Tallow
