#pragma once
#include "framework/container/Dependency.h"
#include "platform/graphics/renderers/MeshRenderer.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// A painter's tool: while S is held, the mouse strokes its direction into `uv1` of a mesh.
class FlowDrawer : public Component, public IDependent {
public:
    /// Wipes what was painted.
    void Init();
    /// Goes on with the stroke to that place of the world; a stroke's first place paints nothing.
    void StrokeTo(glm::vec2 place);

    void OnCreated() override;
    void OnUpdate() override;

private:
    Dependency<ICamerasContainer> CamerasContainer{this};
    Field<Handle<MeshRenderer>> _renderer{this, "Renderer"};
    Field<float> _brushSize{this, "BrushSize", 200}, _power{this, "Power", 1},
        _directionPower{this, "DirectionPower", 1};
    std::optional<glm::vec2> _pointerPosition;
};

} // namespace Tallow
