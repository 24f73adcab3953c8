/*
 * Shows the fortune cookie's screen on a tap unless clicks are locked, fetching its dependencies
 * at each tap, just before they are used.
 */
#include "events/kitchen/scene/CookingEventVaseView.h"

#include "framework/container/DIContainerShell.h"
#include "town/awards/screens/CookingEventScreenView.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventVaseView);

void CookingEventVaseView::OnPointerClick(const PointerEvent&) {
    if (_isClickLocked) return;
    DIContainerShell::BuildUp(*this);
    Tasks().Run(AwardScreens->Build<CookingEventCookieView>().ShowAsync());
}

} // namespace Tallow
