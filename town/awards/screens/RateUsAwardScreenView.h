#pragma once
#include "data/config/settings/MoveOfferIconSetting.h"
#include "data/resources/PlayerProfile.h"
#include "data/resources/RateUsDataProvider.h"
#include "platform/interface/Canvas.h"
#include "platform/scene/Template.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/ornaments/Ornaments.h"
#include "ui/awards/BaseAwardScreenView.h"
#include "ui/awards/RewardGoldPanel.h"

namespace Tallow {

/// The thanks for the player's letter: at a tap a big coin melts into ten that fly to his purse, itself the
/// last. The gold is his since the letter has arrived.
class RateUsAwardScreenView : public BaseAwardScreenView {
    static constexpr int Coins = 10;

    Task<> ShowingAwaitable() override;
    Task<> HidingAwaitable() override;
    void FlyCoin(int index);

    Field<Handle<CanvasGroup>> _group{this, "Group"};
    Field<Handle<Text>> _coinsCountReward{this, "CoinsCountReward"};
    Field<Handle<RewardGoldPanel>> _goldPanel{this, "GoldPanel"};
    Field<Handle<AnimateCoinReward>> _bigCoin{this, "BigCoin"};
    Field<Handle<Animator>> _coinAnimator{this, "CoinAnimator"}, _backCoin{this, "BackCoin"};
    Field<TemplateOf<AnimateCoinReward>> _animateItem{this, "AnimateItem"};
    Field<MoveOfferIconSetting> _flight{this, "Flight"};
    Field<float> _delay{this, "Delay"};                                            // from coin to coin
    Field<float> _targetScale{this, "TargetScale"}, _scaleTime{this, "ScaleTime"}; // of the big one

    Dependency<PlayerProfile> Profile{this};
    Dependency<RateUsDataProvider> RateUs{this};
    Dependency<IAudioCommandsExecuter> Audio{this};

    int _coinsCount = 0, _landed = 0;
};

} // namespace Tallow
