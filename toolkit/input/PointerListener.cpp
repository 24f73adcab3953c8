/*
 * Follows one finger on its object and reports press, click and stop, giving up once a second
 * finger or a drag joins in.
 */
#include "toolkit/input/PointerListener.h"

#include "platform/interface/Touch.h"

namespace Tallow {

REGISTER_COMPONENT(PointerListener);

void PointerListener::OnPointerDown(const PointerEvent&) {
    _isResting = Touch::Fingers().size() == 1;
    if (_isResting) OnPointerPressedEvent.Raise();
}

void PointerListener::OnPointerClick(const PointerEvent&) {
    // OnPointerUp leaves the flag set, so a click that follows the lift still counts.
    if (_isResting) OnPointerClickEvent.Raise();
}

void PointerListener::OnUpdate() {
    if (_isResting && Touch::Fingers().size() > 1) GiveUp();
}

void PointerListener::GiveUp() {
    // Cleared so that no click follows and OnUpdate does not give up again. The later lift still
    // raises OnPointerStopPressed, so listeners must bear repeats.
    _isResting = false;
    OnPointerStopPressed.Raise();
}

} // namespace Tallow
