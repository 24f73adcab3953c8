/*
 * Links each running mask to the one around it, so that clipping and hit tests take in the outer
 * masks.
 */
#include "platform/interface/Mask.h"

namespace Tallow {

REGISTER_COMPONENT(Mask);

void Mask::Surround(CanvasItem& around) {
    if (!IsRunning()) return;
    _above = around.Within;
    around.Within = this;
}

void Mask::Update() {
    if (_followsPicture) return;
    _area = ClipArea(RectTransform::Of(Object()).Area(), Object().WorldMatrix(),
                     _above ? _above->Clip() : nullptr);
}

const ClipArea* Mask::Clip() const {
    if (!_followsPicture) return &_area;
    return _above ? _above->Clip() : nullptr;
}

// Tests the rectangle even where the mask follows a picture.
bool Mask::Contains(const glm::vec3& worldPoint) const {
    return RectTransform::Of(Object()).Contains(worldPoint) && (!_above || _above->Contains(worldPoint));
}

} // namespace Tallow
