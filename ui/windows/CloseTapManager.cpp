/*
 * Passes one tap on to both kinds of listener, then keeps silent until `RefreshInvokedValue` arms
 * it again.
 */
#include "ui/windows/CloseTapManager.h"

namespace Tallow {

REGISTER_COMPONENT(CloseTapEventManager);

void BaseCloseTapManager::ClearListeners() {
    _tapEvent.Clear();
    _pressEvent.Clear();
}

void BaseCloseTapManager::InvokeEvent(glm::vec3 pressPosition) {
    // Marked before the listeners run, so a tap raised from inside one of them isn't told again.
    if (std::exchange(_invoked, true)) return;
    _tapEvent.Raise();
    if (pressPosition != glm::vec3(0)) _pressEvent.Raise(pressPosition);
}

} // namespace Tallow
