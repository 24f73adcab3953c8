#pragma once
#include "framework/container/DIContainerShell.h"
#include "platform/interface/Text.h"
#include "ui/IMonetizationService.h"

namespace Tallow {

/// The discount's countdown above the bank.
class HeaderDiscountContainer : public Component, public IDependent {
public:
    /// The time is up, or a purchase has ended the discount.
    Event<> OnCompleteTimer;

    void InitContainer(int endTime);
    void OnUpdate() override;

private:
    void Complete();

    Field<Handle<Text>> _timerLabel{this, "TimerLabel"};
    Dependency<IFirstPaymentDiscount> Discount{this};
    std::optional<int> _endTime;
    Subscription _completion;
};

} // namespace Tallow
