/*
 * Runs two windows in turn: one counts down to the ready time, the other hands over the contents.
 * Each model fills viewData in Init, from the user data or the config, and its view draws from
 * that. When the countdown ends in OnUpdate, the first window hides itself, removes the chest from
 * the map and leaves the offer to the TreasureTimeController.
 */
#include "town/gifts/treasure/TreasureWindows.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/TreasureConfig.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/TimeExtensions.h"
#include "platform/core/Numbers.h"

namespace Tallow {

REGISTER_COMPONENT(TreasureWindowView);
REGISTER_COMPONENT(TreasureReadyWindowView);

void TreasureWindowModel::Init() {
    BaseWindowModelWithData::Init();
    viewData.EndTime = UserData->generalData.ReadyTreasureTime();
}

void TreasureWindowView::OnAwake() {
    _okButton->AddListener([this] { HideClick_Handler(); });
}

void TreasureWindowView::OnShow() {
    BaseWindowView::OnShow();
    _stopTimer = false;
    // A chest that is already due shows zero here, and the next OnUpdate starts the offer.
    _timerLabel->SetValue(
        TimeExtensions::ToHhMmSs(std::max(0, viewData.EndTime - ServerTime::ToUnixTimeSeconds())));
}

void TreasureWindowView::OnHide() {
    BaseWindowView::OnHide();
    _stopTimer = true;
}

void TreasureWindowView::OnUpdate() {
    if (_stopTimer) return;
    const int left = viewData.EndTime - ServerTime::ToUnixTimeSeconds();
    if (left > 0) return _timerLabel->SetValue(TimeExtensions::ToHhMmSs(left));
    // Set before the task starts, so the following frames don't start it again.
    _stopTimer = true;
    Tasks().Run(ShowGetRewardWindow());
}

Task<> TreasureWindowView::ShowGetRewardWindow() {
    Log().Info("ShowGetRewardWindow");
    HideClick_Handler();
    co_await RealMilliseconds(400);
    Chest->DestroyObject();
    co_await Watch->OfferReward();
}

void TreasureReadyWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    const auto config = DataHolder::Instance().TryGetData<TreasureConfig>();
    if (!config) throw NotFoundError("Not found Treasure config file!!!");
    viewData.Reward = config->Reward;
}

void TreasureReadyWindowView::OnAwake() {
    _getRewardButton->AddListener([this] {
        // The first tap sets the flag, so a double tap can't grant the contents twice.
        if (!std::exchange(_clicked, true)) Tasks().Run(GetReward());
    });
}

void TreasureReadyWindowView::OnShow() {
    BaseWindowView::OnShow();
    _clicked = false;
    _contentCount->SetValue(std::to_string(viewData.Reward.Count));
}

Task<> TreasureReadyWindowView::GetReward() {
    AnalyticsData& counters = UserData->analyticsData;
    counters.SetCurrencyOtherGet(LimitedSum(counters.CurrencyOtherGet(), viewData.Reward.Count));
    // Set ahead of the grant, so that a save made from here on already has the chest as taken.
    UserData->generalData.SetIsGettingTreasure(true);
    Guarded("Emptying the chest", // the window has no other way out
            [this] { ContentService->AddContentWithSource(viewData.Reward, "treasure contents"); });
    Synchronization->StartSynchronization();
    co_await Coins->FlyHandful(_coinTransform->Position());
    co_await RealMilliseconds(400);
    HideClick_Handler();
}

} // namespace Tallow
