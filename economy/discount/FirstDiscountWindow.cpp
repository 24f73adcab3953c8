/*
 * Redraws the time left of the discount while the window is shown, and holds it at zero once the
 * end has passed.
 */
#include "economy/discount/FirstDiscountWindow.h"

#include "framework/core/ServerTime.h"
#include "framework/helpers/TimeExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(FirstDiscountWindowView);

void FirstDiscountWindowView::OnShow() {
    BaseWindowView::OnShow();
    // Draws the time at once, without waiting for the next update.
    OnUpdate();
}

void FirstDiscountWindowView::OnUpdate() {
    if (!_isShown) return;
    const int left = viewData.EndTime - ServerTime::ToUnixTimeSeconds();
    _timerLabel->SetValue(TimeExtensions::ToEventTimerString(std::max(left, 0)));
}

} // namespace Tallow
