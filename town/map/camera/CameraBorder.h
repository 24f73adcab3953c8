#pragma once
#include "platform/graphics/Rect.h"

#include <glm/vec3.hpp>

namespace Tallow {

/// Where the town's camera may rest: its whole view inside a rectangle, its zoom between two values.
class RectangleCameraBorder {
public:
    RectangleCameraBorder(Rect area, glm::vec2 zoomBorder, float screenRatio)
        : _area(area), _zoomBorder(zoomBorder), _screenRatio(screenRatio) {}

    bool OutOfBorder(const glm::vec3& position, float zoom) const {
        return BorderedPosition(position, zoom) != position;
    }
    bool OutOfBorder(float zoom) const { return std::abs(zoom - BorderedZoom(zoom)) > 1; }

    glm::vec3 BorderedPosition(const glm::vec3& position, float zoom) const {
        const float halfWidth = _screenRatio * zoom;
        return {Within(position.x, _area.x + halfWidth, _area.Right() - halfWidth),
                Within(position.y, _area.y + zoom, _area.Top() - zoom), position.z};
    }
    float BorderedZoom(float zoom) const { return Within(zoom, _zoomBorder.x, _zoomBorder.y); }

private:
    /// Unlike `std::clamp`, defined also for a view that is wider than the area.
    static float Within(float value, float lower, float upper) {
        return value < lower ? lower : value > upper ? upper : value;
    }

    Rect _area;
    glm::vec2 _zoomBorder;
    float _screenRatio;
};

} // namespace Tallow
