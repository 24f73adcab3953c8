/*
 * Says farewell for the ended event, then takes the icon away.
 */
#include "events/kitchen/town/CookingEventIconView.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventIconView);

void CookingEventIconView::OnEventEnded() {
    SayFarewell(*CookingEvent, *OpenWindowCommand);
    Remove();
}

} // namespace Tallow
