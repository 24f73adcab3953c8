#pragma once
#include "platform/interface/Canvas.h"

namespace Tallow {

/// Lets pointers reach the graphics on its object and below; where there is none they pass through a canvas.
class GraphicRaycaster : public CanvasPart {
public:
    void Surround(CanvasItem& around) override { around.Raycaster = this; }
};

/// On a camera: lets pointers reach the colliders that it sees.
class PhysicsRaycaster : public Component {};

} // namespace Tallow
