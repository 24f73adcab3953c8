/*
 * Copies the player's gold and lives to the panels at the start and whenever the profile reports a
 * change. The plus buttons open a window only when ArePlusButtonsOpen allows it. The discount's
 * timer gets its end from InitDiscount and then counts down on its own updates.
 */
#include "ui/hud/PlayerResourcesUI.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/TimeExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(PlayerResourceDiscountTimer);
REGISTER_COMPONENT(PlayerResourcesUI);

void PlayerResourceDiscountTimer::OnUpdate() {
    if (!_endTime) return;
    // With an end of 1000, second 940 shows 60 left; at 1000 nothing is left, and the timer
    // forgets its end and switches off.
    const int left = *_endTime - ServerTime::ToUnixTimeSeconds();
    if (left > 0) return _timerLabel->SetValue(TimeExtensions::ToHhMmSs(left));
    _endTime.reset();
    Object().SetActive(false);
}

void PlayerResourcesUI::OnStarted() {
    DIContainerShell::BuildUp(*this);
    _gold = Profile->OnGoldChangedEvent.Subscribe(Bind(this, &PlayerResourcesUI::RefreshGold));
    _lives = Profile->OnLiveChangedEvent.Subscribe(
        [this](ResourceOperationTypes, int, LifeTargetTypes) { RefreshLives(); });
    _discountEnd = Discount->OnCompleteDiscount.Subscribe([this] {
        if (_discountTimer) _discountTimer->Object().SetActive(false);
    });
    _livesPanel->Init(Bind(this, &PlayerResourcesUI::OnLivesPlusClick));
    _goldPanel->Init(Bind(this, &PlayerResourcesUI::OnGoldPlus));
    RefreshGold();
    RefreshLives();
    InitDiscount();
}

void PlayerResourcesUI::InitDiscount() {
    if (!_discountTimer || !Discount) return; // before its start, which asks anyway
    _discountTimer->Object().SetActive(Discount->IsActiveDiscount());
    if (Discount->IsActiveDiscount()) _discountTimer->Init(Discount->EndTimeDiscount());
}

bool PlayerResourcesUI::ArePlusButtonsOpen() const {
    // A last level of 3 is the first to open the buttons; in the cooking event any level does.
    return Progression->GetLastLevel() > 2 || Progression->Scope() == GameScope::CookingEvent;
}

void PlayerResourcesUI::OnLivesPlusClick() {
    if (!ArePlusButtonsOpen()) return;
    Analytics->LogShowLivesWindowEvent("icon_Plus");
    OpenWindowCommand->Execute<AddLifesWindowModel>();
}

void PlayerResourcesUI::OnGoldPlus() {
    if (ArePlusButtonsOpen()) MonetizationService->ShowBankWindow(*OpenWindowCommand, "manual");
}

} // namespace Tallow
