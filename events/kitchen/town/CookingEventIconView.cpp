#include "events/kitchen/town/CookingEventIconView.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventIconView);

void CookingEventIconView::OnEventEnded() {
    // The controller may have seen it first, when the connection came back.
    if (!CookingEvent->IsEventFinished()) OpenWindowCommand->Execute<CookingEventFinishWindowModel>();
    Remove();
}

} // namespace Tallow
