#include "economy/discount/FirstPaymentDiscountEvent.h"

#include "economy/discount/FirstDiscountWindow.h"

namespace Tallow {

void FirstPaymentDiscountMapController::OnStart() {
    if (Discount->IsCanActivateDiscount() && !Discount->IsActiveDiscount() && !Discount->IsEndedDiscount())
        EventsBus::Publish(InsertIntoQueueEvent{
            0, {.Type = LevelEventType::PaymentDiscountEvent, .SortingLayer = SortableQueueLayers::Empty}});
    Discount->CompleteIfTimeIsUp();
}

Task<> FirstPaymentDiscountEventProcessor::ExecuteView() {
    // An earlier step of this visit may have brought the parcel, or sold something.
    if (!Discount->IsCanActivateDiscount() || Discount->IsEndedDiscount()) co_return;
    Discount->ActivateDiscount();
    const FirstDiscountWindowModelData window{Discount->EndTimeDiscount()};
    co_await OpenWindowCommand->ExecuteAndWaitClosed<FirstDiscountWindowModel>(window);
    Counters->InitDiscount();
    co_await Monetization->ShowBankWindowAwaitable(*OpenWindowCommand, "Activate Discount Event");
}

} // namespace Tallow
