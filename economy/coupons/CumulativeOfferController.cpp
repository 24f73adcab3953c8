#include "economy/coupons/CumulativeOfferController.h"

#include "economy/coupons/CumulativeOfferIconView.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/Waits.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

void CumulativeOfferController::OnStart() {
    using enum CumulativeOfferStatus;
    BaseOfferController::OnStart();
    Coupons->UpdateCumulativeOfferParams();
    const bool isNew = Coupons->IsNew();
    const bool runs = Coupons->Status() != Sleep && Coupons->Status() != ReadyToActivate;
    if (isNew || (runs && !Coupons->IsStuck()))
        QueueLevelEvent(LevelEventType::CumulativeOfferIcon, SortableQueueLayers::CumulativeOfferIcon);
    if (isNew)
        QueueLevelEvent(LevelEventType::CumulativeOfferIntroEvent, SortableQueueLayers::CumulativeOfferIntro);
    TryFinishOffer();
}

Task<> CumulativeOfferController::TryShowFloatingPoints() {
    if (auto* icon = Icons->TryToGetIcon<CumulativeOfferIconView>())
        co_await Quietly(icon->PlayCouponsAnimations(Cts.get_token()));
    // A tap on the icon meanwhile has only shown the full bar: the sale is still to begin.
    if (Coupons->Status() != CumulativeOfferStatus::ReadyToComplete) co_return;
    if (Cts.stop_requested()) // so that it is on sale at once when he comes back
        co_return Coupons->Saved().SetCashedCouponsCount(Coupons->Saved().CurrentCouponsCount());
    if (!ConnectionReachability::InternetConnectionOn()) co_return; // its time begins when it can be bought
    if (!co_await WaitForClearScreen(Cts.get_token()) || !Visit->TryInvite()) co_return;
    Coupons->StartTimeLimit();
    co_await AllOf(OpenWindowCommand->ExecuteAndWaitClosed<CumulativeOfferIntroWindowModel>(),
                   UpdateIconView());
}

Task<> CumulativeOfferController::UpdateIconView() {
    co_await Seconds(0.5); // until the HUD has left
    if (auto* icon = Icons->TryToGetIcon<CumulativeOfferIconView>()) icon->UpdateIconView();
}

Task<> CumulativeOfferController::FinishOffer() {
    const auto isExpired = [this] { return Coupons->Status() == CumulativeOfferStatus::Expired; };
    if (!isExpired()) co_return;
    const bool hasWaited = co_await Quietly(AwaitQuietTown());
    if (!isExpired() || !Visit->HasRoom() || !ConnectionReachability::InternetConnectionOn())
        co_return; // his last chance waits for another visit
    if (hasWaited) co_await OpenWindowCommand->ExecuteAndWaitClosed<CumulativeOfferIntroWindowModel>();
    if (isExpired()) Coupons->FallAsleep(); // he has gone on, or the window was refused
}

Task<> CumulativeOfferController::AwaitQuietTown() {
    const std::stop_token isLeft = Cts.get_token();
    co_await Until(
        [] {
            const auto* task = DIContainerShell::GetControllerByBaseType<LevelTaskController>();
            return task && task->LevelTaskCompleted();
        },
        isLeft);
    if (!co_await WaitForClearScreen(isLeft)) throw CancelledError();
    co_await Until([this] { return !Decorations->IsDecorPanelShowing(); }, isLeft);
}

Task<> CumulativeOfferIntroLevelEvent::ExecuteView() {
    Coupons->TryToActivateEvent();
    if (Visit->TryInvite()) // else its icon must do until the next visit
        co_await OpenWindowCommand->ExecuteAndWaitClosed<CumulativeOfferIntroWindowModel>();
    PlayButton->UpdateCumulativeOfferContent();
}

Task<> CumulativeOfferIconLevelEvent::ExecuteView() {
    Icons->BuildIcon(IconTypes::CumulativeOffer);
    co_return;
}

} // namespace Tallow
