/*
 * Shows a text where the tap fell, in the coordinates of the world's UI camera, and ignores taps
 * while the last one is active.
 */
#include "town/map/tooltips/AreaTooltipObjects.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

REGISTER_COMPONENT(AreaTooltipObject);
REGISTER_COMPONENT(LockerAreaTooltipObject);

void BaseAreaTooltipObject::OnClick(glm::vec2 screenPosition) {
    if (_tooltip && _tooltip->Active()) return;
    DIContainerShell::BuildUp(*this);
    _tooltip = ShowTooltip(Cameras->WorldUICamera().ScreenToWorld({screenPosition, 0}));
}

} // namespace Tallow
