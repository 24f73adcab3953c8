/*
 * Turns a screen point into a world point, finds the collider there among the masked layers and
 * collects the input interfaces its object implements. An empty Hit means that nothing was found
 * or that there is no cameras container.
 */
#include "toolkit/input/InputRaycaster.h"

#include "platform/interface/Collider.h"

namespace Tallow {

InputRaycaster::Hit InputRaycaster::RayCast(uint32_t layerMask, glm::vec2 screenPosition) const {
    if (!CamerasContainer) return {};
    const glm::vec3 point = CamerasContainer->WorldCamera().ScreenToWorld({screenPosition, 0});
    const Collider* collider = Collider::Find(point, layerMask);
    if (!collider) return {};
    const SceneObject& object = collider->Object();
    return {object.Get<IClickable>(), object.Get<IDraggable>(), object.Get<IPointerDown>(),
            object.Get<IPointerUp>()};
}

} // namespace Tallow
