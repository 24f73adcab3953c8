/*
 * Plays out a gold reward on the displayed counter: `OnShow` takes the sum off, `Land` puts it
 * back as the coins arrive, and `OnHide` adds what is left. The counter thus regains the full
 * reward even when the window goes without a flight of coins.
 */
#include "town/account/prompt/ForceFbConfirmWindow.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/ForceSocialConfig.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

REGISTER_COMPONENT(ForceFbConfirmWindow);

void ForceFbConfirmWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    const auto config = DataHolder::Instance().TryGetData<ForceSocialConfig>();
    if (!config) throw NotFoundError("Force social config not found");
    viewData.Reward = config->Price;
}

void ForceFbConfirmWindow::OnShow() {
    BaseWindowView::OnShow();
    _priceLabel->SetValue(std::to_string(viewData.Reward));
    _coinsCollected = false;
    _landed = 0;
    Wallet->SubstractGoldValue(viewData.Reward); // it counts up as the coins land
    EventsBus::Publish(ShowWalletEvent{true});   // above another window, the HUD is away already
}

void ForceFbConfirmWindow::OnHide() {
    BaseWindowView::OnHide();
    // Shares already landed are not added again, so this is right after a full flight, a broken
    // one or none.
    Land(1);
    EventsBus::Publish(ShowWalletEvent{false});
}

void ForceFbConfirmWindow::Land(float share) {
    // Shares are cumulative, and what is added is the difference to `_landed`: for a reward of
    // 500, shares of 0.5 and then 1 add 250 each. A repeated or smaller share adds nothing.
    const int gold = int(share * float(viewData.Reward));
    if (gold > _landed) Wallet->AddGoldValue(gold - std::exchange(_landed, gold));
}

Task<> ForceFbConfirmWindow::CoinsCollected() {
    constexpr int Coins = 6;
    // The button and `HideTap_Handler` both lead here, and a second click during the flight must
    // not count the reward in the statistics twice.
    if (std::exchange(_coinsCollected, true)) co_return;
    AnalyticsData& counters = UserDataContainer->analyticsData;
    counters.SetCurrencyOtherGet(counters.CurrencyOtherGet() + viewData.Reward);
    co_await CollectCoinsCommand->Execute<BoughtResourceCollector, ManualCoinsToInterations>(
        Coins, _nextButton->Object().Position(), Wallet->GoldIconTransform(),
        Bind(this, &ForceFbConfirmWindow::Land));
    co_await RealMilliseconds(800);
    HideClick_Handler();
}

} // namespace Tallow
