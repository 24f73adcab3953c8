/*
 * Counts the level's coins up on a big coin and then flies them in pieces to the gold panel.
 * _coinsCount carries the amount through: SetData sets it, the support worker may raise it,
 * DeactivateSupportSequence hands it to Award, and GetMoneySequence divides it among the pieces.
 * The panel's number is moved for show by the landing pieces, apart from the gold in Profile.
 */
#include "match3/session/win/screen/WellDoneScreenContainer.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/FromAsset.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "ui/Match3CharacterEvents.h"
#include "ui/awards/MoveIconHelper.h"

namespace Tallow {

REGISTER_COMPONENT(WellDoneWritingContainer);
REGISTER_COMPONENT(WellDoneCoinView);
REGISTER_COMPONENT(WellDoneScreenContainer);

/// The pieces add up to the whole: the last one takes the rest.
static int ShareOfPiece(int coins, int index, int count) {
    // 103 coins in 5 pieces make four of 20 and a last one of 23; 3 coins in 5 pieces all come
    // with the last.
    return coins / count + (index == count - 1 ? coins % count : 0);
}

static void Clink() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CoinsTickSound);
}

void WellDoneScreenContainer::SetData(int goldAdded) {
    DIContainerShell::BuildUp(*this);
    _coinsCount = goldAdded;
    // The doubled number is written ahead, as ApplyX2 changes only the amount;
    // ApplyX2WithActiveWorker replaces it with the real one.
    CoinView().SetX2Text(2 * goldAdded);
    _supportAwardScreen->InitContainer(*this);
}

void WellDoneScreenContainer::ShowGoldPanel() {
    _goldPanel->UpdateCoins(Profile->Gold() - _paidAhead);
    _goldPanel->Show();
}

void WellDoneScreenContainer::ShowGirl() {
    EventsBus::Publish(ShowMatch3CharacterEvent{
        .Value = true, .WithAnimation = AnimationType::Look, .Animation = "ShowWellDone"});
}

void WellDoneScreenContainer::HideGirl() {
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = false, .HideAnimation = "HideWellDone"});
}

Task<> WellDoneScreenContainer::ShowWellDoneAnimation() {
    constexpr double TickSeconds = 0.04;
    _counting = {};
    _coinsRoot->SetActive(true);
    _backCoin->Play("CoinEffectAppear");
    co_await EngineExtensions::PlayAwaitable(&**_coinAnimator, "CoinAppear", 0, _counting.get_token());
    Tasks().Run(Cheer());
    for (int count = 1; count < _coinsCount && !_counting.stop_requested(); ++count) {
        ShowCount(count);
        co_await Quietly(Seconds(TickSeconds, _counting.get_token()));
    }
    // Stands outside the loop so that the total also appears when the loop is stopped, and for 0
    // or 1 coins, when it never runs. At 0 the coin turns full without a new number or a clink.
    ShowCount(_coinsCount);
}

void WellDoneScreenContainer::ShowCount(int count) {
    _coinAnimator->Play(count == _coinsCount ? "CoinFull" : "CoinAccrual");
    if (count == 0) return;
    _awardCountText->SetValue(std::to_string(count));
    Clink();
}

Task<> WellDoneScreenContainer::Cheer() {
    co_await Quietly(Seconds(0.3, _counting.get_token()));
    EventsBus::Publish(PlayMatch3CharacterAnimationEvent{AnimationType::Like});
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::RevididiEahSnd);
}

Task<> WellDoneScreenContainer::ActivateSupportSequence() { return _supportAwardScreen->RunAwaitable(); }

void WellDoneScreenContainer::DeactivateSupportSequence() {
    Award->AwardCoins = _coinsCount;
    _supportAwardScreen->Hide();
    _tapToContinue->SetActive(true);
}

void WellDoneScreenContainer::ApplyX2() {
    // Gold and _paidAhead take the amount before it is doubled. With 500 gold and 40 coins,
    // Profile goes to 540, _paidAhead is 40 and _coinsCount 80, so ShowGoldPanel still shows 500
    // and the pieces bring 80.
    Profile->AddGold(_coinsCount);
    _paidAhead = _coinsCount;
    _coinsCount *= 2;
}

void WellDoneScreenContainer::ApplyX2WithActiveWorker(int coins) {
    _coinsCount = coins;
    CoinView().SetX2Text(coins);
}

Task<> WellDoneScreenContainer::GetMoneySequence() {
    _tapToContinue->SetActive(false);
    _goldPanel->FinishAnimation();
    // The extra coins start first and are not waited for; only the level's own pieces hold up the
    // return.
    _specialReward->GetExtraReward(Bind(this, &WellDoneScreenContainer::PlayExtraAnimationAward));

    const auto flight = FromAsset<CoinAnimationSettings>("Settings/CoinAnimationSettings.json");
    std::vector<Task<>> pieces;
    for (int i = 0; i < PiecesCount(); ++i) pieces.push_back(FlyPiece(i, PiecesCount(), flight));
    co_await AllOf(std::move(pieces));
}

Task<> WellDoneScreenContainer::FlyPiece(int index, int count, CoinAnimationSettings flight) {
    if (index > 0) co_await Seconds(flight.Delay * float(index));
    ShrinkCoin(index, count);
    const bool isLast = index == count - 1;
    if (isLast) {
        _backCoin->Play("CoinEffectDisappear");
        _coinAnimator->Play("DisableCoin");
        CoinView().HideX2Components();
    }
    AnimateCoinReward& piece = isLast ? **_coinImageRoot : _animateItem->Instantiate(&Object());
    const auto place = [this, &piece, flight](float time) {
        // Both ends are read anew at each step, and x and y follow their own curves; z stays at
        // the start's.
        const glm::vec3 start = _coinsRoot->Position(), way = _goldPanel->GoldTransform().Position() - start;
        piece.Object().SetPosition(start +
                                   way * glm::vec3(flight.XMoveCurve(time), flight.YMoveCurve(time), 0));
    };
    place(0);
    const Tween tween = Tween::Value(0, 1, flight.Duration, place).SetEase(flight.Easing).SetTarget(piece);
    co_await tween.Over();
    Land(piece, ShareOfPiece(_coinsCount, index, count));
}

void WellDoneScreenContainer::ShrinkCoin(int index, int count) {
    // With a target scale of 0.5 and 5 pieces the coin goes to 0.9, 0.8 and so on, and reaches 0.5
    // with the last. The tween before it is killed so that two don't pull at one scale.
    const float scale = 1 - (1 - _targetScale) * float(index + 1) / float(count);
    _shrinking.Kill();
    _shrinking = Tween::Scale(_coinImageRoot->Object(), {scale, scale, 1}, _scaleTime);
}

void WellDoneScreenContainer::PlayExtraAnimationAward(const glm::vec3& start) {
    const auto flight = FromAsset<ExtraCoinAnimationSettings>("Settings/ExtraCoinAnimationSettings.json");
    for (int i = 0; i < PiecesCount(); ++i) {
        AnimateCoinReward& piece = _animateItem->Instantiate(&Object());
        piece.Object().SetPosition(start);
        const int coins = ShareOfPiece(Award->ExtraCoinsAward(), i, PiecesCount());
        MoveIconHelper::MoveCoinIcon(
            piece.Object(), start, _goldPanel->GoldTransform().Position(), flight,
            [this, &piece, coins] { Land(piece, coins); }, i);
    }
}

void WellDoneScreenContainer::Land(AnimateCoinReward& piece, int coins) {
    piece.DisableView();
    Clink();
    // Adds to what the panel shows now, so pieces of both flights may land in any order.
    _goldPanel->SetValue(LimitedSum(_goldPanel->GetCurrentValue(), coins));
}

void WellDoneScreenContainer::DisableCoins() { _coinAnimator->Play("Hide"); }

Task<> WellDoneScreenContainer::HidingAwaitable() {
    // Waits for the length of the coin animator's clip, which DisableCoins has set to Hide before
    // this step.
    co_await Seconds(EngineExtensions::ClipLength(**_coinAnimator));
    Object().SetActive(false);
}

} // namespace Tallow
