/*
 * Carries the coupon offer through a stay in the town: on start it queues the events that build
 * the icon and open the window, TryShowFloatingPoints begins the sale of a full book, and
 * FinishOffer shows the window after expiry. All of them go by the state in
 * CumulativeOfferProvider and look at it again after their waits, since it can change meanwhile.
 */
#include "economy/coupons/CumulativeOfferController.h"

#include "economy/coupons/CumulativeOfferIconView.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/Waits.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

/// Else the book that has run out waits for another visit.
static bool CanShowLastChance(const CumulativeOfferProvider& coupons, const VisitWindows& visit) {
    return coupons.Status() == CumulativeOfferStatus::Expired && !coupons.IsBeingBought() &&
           visit.HasRoom() && ConnectionReachability::InternetConnectionOn();
}

void CumulativeOfferController::OnStart() {
    using enum CumulativeOfferStatus;
    BaseOfferController::OnStart();
    Coupons->UpdateCumulativeOfferParams();
    const bool isNew = Coupons->IsNew();
    const bool runs = Coupons->Status() != Sleep && Coupons->Status() != ReadyToActivate;
    if (isNew || (runs && !Coupons->IsStuck()))
        QueueLevelEvent(LevelEventType::CumulativeOfferIcon, SortableQueueLayers::CumulativeOfferIcon);
    // Activation is left to this event's ExecuteView, so a new offer is queued before it has
    // begun.
    if (isNew || Coupons->Status() == Expired)
        QueueLevelEvent(LevelEventType::CumulativeOfferIntroEvent, SortableQueueLayers::CumulativeOfferIntro);
}

Task<> CumulativeOfferController::TryShowFloatingPoints() {
    if (auto* icon = Icons->TryToGetIcon<CumulativeOfferIconView>())
        co_await Quietly(icon->PlayCouponsAnimations(Cts.get_token()));
    // A tap on the icon meanwhile has only shown the full bar: the sale is still to begin.
    if (Coupons->Status() != CumulativeOfferStatus::ReadyToComplete) co_return;
    if (Cts.stop_requested()) // so that it is on sale at once when he comes back
        co_return Coupons->Saved().SetCashedCouponsCount(Coupons->Saved().CurrentCouponsCount());
    if (!ConnectionReachability::InternetConnectionOn()) co_return; // its time begins when it can be bought
    // TryInvite comes last, so it is not called when the wait for a clear screen fails.
    if (!co_await WaitForClearScreen(Cts.get_token()) || !Visit->TryInvite()) co_return;
    // Done before the window opens, because the window's Init looks at the status to choose
    // between progress and package.
    Coupons->StartTimeLimit();
    // The icon is redrawn half a second after the window is asked for, not after it has closed.
    co_await AllOf(OpenWindowCommand->ExecuteAndWaitClosed<CumulativeOfferIntroWindowModel>(),
                   UpdateIconView());
}

Task<> CumulativeOfferController::UpdateIconView() {
    co_await Seconds(0.5); // until the HUD has left
    if (auto* icon = Icons->TryToGetIcon<CumulativeOfferIconView>()) icon->UpdateIconView();
}

Task<> CumulativeOfferController::FinishOffer() {
    const std::stop_token isLeft = Cts.get_token();
    co_await Until(
        [] {
            const auto* task = DIContainerShell::GetControllerByBaseType<LevelTaskController>();
            // No controller counts as not completed, so the wait goes on until there is one or the
            // token stops it.
            return task && task->LevelTaskCompleted();
        },
        isLeft);
    if (!co_await WaitForClearScreen(isLeft)) co_return;
    co_await Until([this] { return !Decorations->IsDecorPanelShowing(); }, isLeft);
    // Checked after all the waits, since the offer may no longer be expired by then.
    if (CanShowLastChance(*Coupons, *Visit))
        co_await OpenWindowCommand->ExecuteAndWaitClosed<CumulativeOfferIntroWindowModel>();
}

Task<> CumulativeOfferIntroLevelEvent::ExecuteView() {
    // Taken before TryToActivateEvent, so that the choice below still tells a new offer from an
    // old one.
    const bool isNew = Coupons->IsNew();
    Coupons->TryToActivateEvent();
    if (isNew ? Visit->TryInvite() : CanShowLastChance(*Coupons, *Visit))
        co_await OpenWindowCommand->ExecuteAndWaitClosed<CumulativeOfferIntroWindowModel>();
    // Updated even when no window was opened, and otherwise after it has closed.
    PlayButton->UpdateCumulativeOfferContent();
}

Task<> CumulativeOfferIconLevelEvent::ExecuteView() {
    Icons->BuildIcon(IconTypes::CumulativeOffer);
    co_return;
}

} // namespace Tallow
