#pragma once
#include "data/config/settings/CoinAnimationSettings.h"
#include "match3/session/awards/Match3AwardsApplyer.h"
#include "match3/session/win/screen/SpecialRewardContainer.h"
#include "match3/session/win/screen/SupportAwardScreenContainer.h"
#include "match3/session/win/screen/WellDoneViews.h"
#include "platform/motion/Tween.h"
#include "toolkit/ornaments/Ornaments.h"
#include "ui/awards/RewardGoldPanel.h"

namespace Tallow {

/// The coins on the award screen: the big one counts them up, and bursts into the purse. It only shows the
/// level's award; the win books it.
class WellDoneScreenContainer : public Component, public IDependent {
public:
    void SetData(int goldAdded);
    int CoinsCount() const { return _coinsCount; }
    WellDoneCoinView& CoinView() const { return **_wellDoneCoinView; }

    /// With the gold that the player has now, without the coins that are still to fly there.
    void ShowGoldPanel();
    void HideGoldPanel() { _goldPanel->Hide(); }
    static void ShowGirl();
    static void HideGirl();

    /// The coin appears and counts up.
    Task<> ShowWellDoneAnimation();
    /// Ends the counting at once.
    void CancelTokenSource() { _counting.request_stop(); }

    Task<> ActivateSupportSequence();
    /// The count is final.
    void DeactivateSupportSequence();
    /// A worker was hired on this screen: what he adds is paid at once.
    void ApplyX2();
    /// A worker has been at work all along: what he adds comes with the award.
    void ApplyX2WithActiveWorker(int coins);

    /// Ends when the coins are in the purse.
    Task<> GetMoneySequence();
    void DisableCoins();
    Task<> HidingAwaitable();

private:
    Task<> Cheer();
    void ShowCount(int count);
    /// A handful for every five extra coins, and one more.
    int PiecesCount() const { return Award->ExtraCoinsAward() / 5 + 1; }
    Task<> FlyPiece(int index, int count, CoinAnimationSettings flight);
    void ShrinkCoin(int index, int count);
    void PlayExtraAnimationAward(const glm::vec3& start);
    void Land(AnimateCoinReward& piece, int coins);

    Dependency<PlayerProfile> Profile{this};
    Dependency<Match3AwardsApplyer> Award{this};

    Field<Handle<SceneObject>> _coinsRoot{this, "CoinsRoot"}, _tapToContinue{this, "TapToContinue"};
    Field<Handle<Animator>> _coinAnimator{this, "CoinAnimator"}, _backCoin{this, "BackCoin"};
    Field<Handle<Text>> _awardCountText{this, "AwardCountText"};
    Field<Handle<WellDoneCoinView>> _wellDoneCoinView{this, "WellDoneCoinView"};
    Field<Handle<AnimateCoinReward>> _coinImageRoot{this, "CoinImageRoot"}; // flies as the last piece
    Field<TemplateOf<AnimateCoinReward>> _animateItem{this, "AnimateItem"};
    Field<Handle<RewardGoldPanel>> _goldPanel{this, "GoldPanel"};
    Field<float> _targetScale{this, "TargetScale", 0.3f}, _scaleTime{this, "ScaleTime", 0.14f};
    Field<Handle<SupportAwardScreenContainer>> _supportAwardScreen{this, "SupportAwardScreen"};
    Field<Handle<SpecialRewardContainer>> _specialReward{this, "SpecialReward"};

    int _coinsCount = 0;
    int _paidAhead = 0; // of these: the player has them, and they are still to fly
    std::stop_source _counting;
    Tween _shrinking;
};

} // namespace Tallow
