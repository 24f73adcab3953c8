/*
 * Shows the reward, then on hiding sends the coins one by one from the big coin to the gold panel.
 * Each landing adds its share to the panel and counts up _landed, which the hiding waits for
 * before it fades the screen.
 */
#include "town/awards/screens/RateUsAwardScreenView.h"

#include "platform/motion/Tween.h"
#include "toolkit/audio/AudioClipNames.h"
#include "ui/awards/MoveIconHelper.h"

namespace Tallow {

REGISTER_COMPONENT(RateUsAwardScreenView);

Task<> RateUsAwardScreenView::ShowingAwaitable() {
    _coinsCount = RateUs->GetRewardValue();
    _coinsCountReward->SetValue(std::to_string(_coinsCount));
    co_await BaseAwardScreenView::ShowingAwaitable();
    // The profile already holds the reward, so the panel starts below it: with 250 gold and a
    // reward of 105 it shows 145 and climbs back. It never starts below zero.
    _goldPanel->UpdateCoins(std::max(Profile->Gold() - _coinsCount, 0));
    _goldPanel->Show();
}

Task<> RateUsAwardScreenView::HidingAwaitable() {
    _goldPanel->FinishAnimation(); // the coins aim at it
    for (int index = 0; index < Coins; ++index) {
        FlyCoin(index);
        co_await Seconds(_delay);
    }
    co_await Until([this] { return _landed == Coins; });
    _goldPanel->Hide();
    // Delay and fade take 0.95 seconds together, which fits into the wait of 1000 milliseconds
    // below.
    Tween::Fade(**_group, 0, 0.7f).SetDelay(0.25f);
    co_await RealMilliseconds(1000);
    co_await BaseAwardScreenView::HidingAwaitable();
}

void RateUsAwardScreenView::FlyCoin(int index) {
    const bool isLast = index == Coins - 1;
    SceneObject& bigCoin = _bigCoin->Object();
    // Each coin takes a tenth of the way: for a target of 0.5 that is -0.05 on x and y, and -0.5
    // after ten.
    Tween::ScaleBy(bigCoin, glm::vec3(1, 1, 0) * (_targetScale - 1) / float(Coins), _scaleTime);
    if (isLast) {
        _backCoin->Play("CoinEffectDisappear");
        _coinAnimator->Play("DisableCoin");
        _coinsCountReward->Object().SetActive(false);
    }
    AnimateCoinReward& coin = isLast ? **_bigCoin : _animateItem->Instantiate(&Object());
    // The last coin carries the remainder, so no gold is lost in the division: 105 makes nine
    // coins of 10 and one of 15.
    const int gold = _coinsCount / Coins + (isLast ? _coinsCount % Coins : 0);
    MoveIconHelper::Move(coin.Object(), bigCoin.Position(), _goldPanel->GoldTransform().Position(), _flight,
                         [this, &coin, gold] {
                             ++_landed;
                             coin.DisableView();
                             Audio->Execute<PlayEffectCommand>(AudioClipNames::CoinsTickSound);
                             _goldPanel->SetValue(LimitedSum(_goldPanel->GetCurrentValue(), gold));
                         });
}

} // namespace Tallow
