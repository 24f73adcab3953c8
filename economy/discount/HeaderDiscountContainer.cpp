/*
 * Draws the discount's remaining time and reports its end once, whether the clock or the completed
 * discount brings it.
 */
#include "economy/discount/HeaderDiscountContainer.h"

#include "framework/core/ServerTime.h"
#include "framework/helpers/TimeExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(HeaderDiscountContainer);

void HeaderDiscountContainer::InitContainer(int endTime) {
    DIContainerShell::BuildUp(*this);
    _endTime = endTime;
    _completion = Discount->OnCompleteDiscount.Subscribe([this] { Complete(); });
}

void HeaderDiscountContainer::OnUpdate() {
    if (!_endTime) return;
    const int left = *_endTime - ServerTime::ToUnixTimeSeconds();
    left > 0 ? _timerLabel->SetValue(TimeExtensions::ToHhMmSs(left)) : Complete();
}

void HeaderDiscountContainer::Complete() {
    // Emptying _endTime makes a second call do nothing, and it stops the countdown too, since
    // OnUpdate leaves on an empty value.
    if (std::exchange(_endTime, std::nullopt)) OnCompleteTimer.Raise();
}

} // namespace Tallow
