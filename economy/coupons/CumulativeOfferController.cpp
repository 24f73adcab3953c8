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
    const bool begins = Coupons->CanActivate() && !Coupons->Saved().IntroWindowOpened();
    const bool runs = Coupons->Status() != Sleep && Coupons->Status() != ReadyToActivate;
    if (begins || (runs && !Coupons->IsStuck()))
        QueueLevelEvent(LevelEventType::CumulativeOfferIcon, SortableQueueLayers::CumulativeOfferIcon);
    if (begins)
        QueueLevelEvent(LevelEventType::CumulativeOfferIntroEvent, SortableQueueLayers::CumulativeOfferIntro);
    TryFinishOffer();
}

Task<> CumulativeOfferController::TryShowFloatingPoints() {
    if (auto* icon = Icons->TryToGetIcon<CumulativeOfferIconView>())
        co_await Quietly(icon->PlayCouponsAnimations(Cts.get_token()));
    // A tap on the icon meanwhile has only shown the full bar: the sale is still to begin.
    if (Cts.stop_requested() || Coupons->Status() != CumulativeOfferStatus::ReadyToComplete) co_return;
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
    co_await Until([] {
        const auto* task = DIContainerShell::GetControllerByBaseType<LevelTaskController>();
        return task && task->LevelTaskCompleted();
    });
    if (!co_await WaitForClearScreen(Cts.get_token())) co_return;
    co_await Until([this] { return !Decorations->IsDecorPanelShowing(); });
    if (!isExpired() || !Visit->HasRoom() || !ConnectionReachability::InternetConnectionOn()) co_return;
    co_await OpenWindowCommand->ExecuteAndWaitClosed<CumulativeOfferIntroWindowModel>();
    if (isExpired()) Coupons->FallAsleep(); // the window was refused
}

Task<> CumulativeOfferIntroLevelEvent::ExecuteView() {
    Coupons->TryToActivateEvent();
    if (Visit->TryInvite()) // else its icon must do
        co_await OpenWindowCommand->ExecuteAndWaitClosed<CumulativeOfferIntroWindowModel>();
    PlayButton->UpdateCumulativeOfferContent();
}

Task<> CumulativeOfferIconLevelEvent::ExecuteView() {
    Icons->BuildIcon(IconTypes::CumulativeOffer);
    co_return;
}

} // namespace Tallow
