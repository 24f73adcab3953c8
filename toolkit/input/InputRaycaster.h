#pragma once
#include "framework/container/Dependency.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/input/Clickable.h"

namespace Tallow {

/// Finds the object of the world under a point of the screen.
class InputRaycaster : public IDependent {
public:
    /// What the nearest collider's object implements; the rest is none.
    struct Hit {
        Handle<IClickable> Clickable;
        Handle<IDraggable> Draggable;
        Handle<IPointerDown> PointerDown;
        Handle<IPointerUp> PointerUp;
    };

    Hit RayCast(uint32_t layerMask, glm::vec2 screenPosition) const;

private:
    Dependency<ICamerasContainer> CamerasContainer{this};
};

} // namespace Tallow
