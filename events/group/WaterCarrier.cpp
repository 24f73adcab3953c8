/*
 * Gets the cheering character ready: the controller's dependencies are resolved first, then he is
 * dressed.
 */
#include "events/group/WaterCarrier.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

REGISTER_COMPONENT(WaterCarrier);

void WinnersEventCharacterController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    Dress(GameScope::Simple, "default", "");
}

} // namespace Tallow
