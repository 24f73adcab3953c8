#pragma once
#include "platform/graphics/renderers/Renderer.h"

namespace Tallow {

/// The middle of the board as the player sees it: where the effects of the whole board are played.
class GameFieldCenterPosition {
public:
    const glm::vec3& Position() const { return _position; }

    /// The ground below the cells.
    void SetShapeBuilder(Renderer& shape) { _shape = &shape; }
    void UpdateCenterPosition() {
        if (_shape) _position = glm::vec3(_shape->Bounds().Center(), 0);
    }

private:
    Handle<Renderer> _shape;
    glm::vec3 _position{0};
};

} // namespace Tallow
