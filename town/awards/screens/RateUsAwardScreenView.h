#pragma once
#include "data/config/settings/MoveOfferIconSetting.h"
#include "data/economy/GameContentHelper.h"
#include "data/resources/PlayerProfile.h"
#include "data/resources/RateUsDataProvider.h"
#include "platform/interface/Canvas.h"
#include "platform/scene/Template.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/ornaments/Ornaments.h"
#include "ui/awards/BaseAwardScreenView.h"
#include "ui/awards/RewardGoldPanel.h"

namespace Tallow {

/// The thanks for the player's opinion: at a tap a big coin melts into ten that fly to his purse, itself the
/// last. The gold is paid once, when all have landed.
class RateUsAwardScreenView : public BaseAwardScreenView {
    static constexpr int Coins = 10;

    Task<> ShowingAwaitable() override;
    Task<> HidingAwaitable() override;
    void OnHidden() override { Pay(); }
    void FlyCoin(int index);
    void Pay();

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
    Dependency<UserDataContainer> UserData{this};
    Dependency<RateUsDataProvider> RateUs{this};
    Dependency<GameContentHelper> ContentHelper{this};
    Dependency<IAudioCommandsExecuter> Audio{this};

    int _coinsCount = 0; // still to be paid
    int _landed = 0;
};

} // namespace Tallow
