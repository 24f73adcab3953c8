#pragma once
#include "platform/interface/Canvas.h"

namespace Tallow {

/// Hides what is below its object where that lies outside: of the object's rectangle, or of its picture.
class Mask : public CanvasPart {
public:
    /// Whether it follows the picture of the graphic on its object.
    bool FollowsPicture() const { return _followsPicture; }
    /// Whether that picture is also seen.
    bool ShowsPicture() const { return _showsPicture; }

    /// Works out its area anew; that of the mask above must be done.
    void Update();
    /// The area to paint in; none when there is no limit but pictures.
    const ClipArea* Clip() const;
    /// Whether the point lies within it and all masks above.
    bool Contains(const glm::vec3& worldPoint) const;

    void Surround(CanvasItem& around) override;
    void OnEnabled() override { Canvas::OrderChanged(); }
    void OnDisabled() override { Canvas::OrderChanged(); }

private:
    Field<bool> _followsPicture{this, "FollowsPicture"};
    Field<bool> _showsPicture{this, "ShowsPicture", true};

    Mask* _above = nullptr;
    ClipArea _area;
};

} // namespace Tallow
