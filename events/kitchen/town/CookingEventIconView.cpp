#include "events/kitchen/town/CookingEventIconView.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventIconView);

void CookingEventIconView::OnEventEnded() {
    OpenWindowCommand->Execute<CookingEventFinishWindowModel>();
    Remove();
}

} // namespace Tallow
