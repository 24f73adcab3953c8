/*
 * Stages the gift box of a cooking event step: it lands, waits for a tap, and opens with salutes.
 */
#include "town/awards/screens/CookingEventAwardsScreenView.h"

#include "town/awards/screens/KitchenStage.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventAwardsScreenView);

void CookingEventAwardsScreenView::Init() {
    ItemsAwardScreenView::Init();
    // Index 2 gives the box of place 1, index 1 that of place 2, and other values that of place 3.
    _boxView->SetViewByIndex(CookingEvent->GetRewardIndex());
}

Task<> CookingEventAwardsScreenView::ShowingAwaitable() {
    ShowHazelAndHud(false);
    LightStage();
    co_await _boxView->ShowBox();
    // Only now, so that a tap cannot open a box still landing.
    OpenOnTap();
    AskForTap();
}

Task<> CookingEventAwardsScreenView::OpenBoxAwaitable() {
    co_await _boxView->OpenBox();
    StartSalutes();
}

void CookingEventAwardsScreenView::OnHidden() {
    if (!CookingEvent->IsAllLevelsCompleted()) ShowHazelAndHud(true); // first, so that the wallet just stays
    ItemsAwardScreenView::OnHidden();
}

} // namespace Tallow
