/*
 * Pins the arrow by setting both anchors to one viewport point, then lifts it by the offset: (0.5,
 * 0.5) gives 75 above the middle by default.
 */
#include "town/map/decorations/LoadingArrow.h"

#include "platform/interface/RectTransform.h"

namespace Tallow {

REGISTER_COMPONENT(LoadingArrow);

void LoadingArrow::Show(glm::vec2 viewportPoint) {
    Object().SetActive(true);
    RectTransform& rectangle = RectTransform::Of(Object());
    rectangle.SetAnchors({viewportPoint, viewportPoint});
    rectangle.SetPosition({0, *_offset});
}

} // namespace Tallow
