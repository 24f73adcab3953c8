/*
 * Starts the discount as one step of a visit's level events. The map controller queues that step
 * when the discount is due, and the processor checks again, starts the clock, shows the
 * announcement and then opens the bank.
 */
#include "economy/discount/FirstPaymentDiscountEvent.h"

#include "economy/discount/FirstDiscountWindow.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

void FirstPaymentDiscountMapController::OnStart() {
    if (Discount->IsCanActivateDiscount() && !Discount->IsActiveDiscount() && !Discount->IsEndedDiscount() &&
        ConnectionReachability::InternetConnectionOn())
        EventsBus::Publish(InsertIntoQueueEvent{
            0, {.Type = LevelEventType::PaymentDiscountEvent, .SortingLayer = SortableQueueLayers::Empty}});
    Discount->CompleteIfTimeIsUp();
}

Task<> FirstPaymentDiscountEventProcessor::ExecuteView() {
    // An earlier step of this visit may have brought the parcel, or sold something.
    if (!Discount->IsCanActivateDiscount() || Discount->IsEndedDiscount()) co_return;
    // Two windows follow, the announcement and the bank. Leaving here changes nothing in the
    // discount, so a later visit can queue it again.
    if (!Visit->HasRoom(2) || !Visit->TryInvite()) co_return; // its time hasn't begun
    // Must come before the window data is built, since it sets the end time that the window shows.
    Discount->ActivateDiscount();
    const FirstDiscountWindowModelData window{Discount->EndTimeDiscount()};
    co_await OpenWindowCommand->ExecuteAndWaitClosed<FirstDiscountWindowModel>(window);
    Counters->InitDiscount();
    co_await Monetization->ShowBankWindowAwaitable(*OpenWindowCommand, "Activate Discount Event");
}

} // namespace Tallow
