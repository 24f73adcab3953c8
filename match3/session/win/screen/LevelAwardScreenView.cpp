/*
 * Queues the whole presentation as steps of one Flow: praise, coin count, worker's offer, coin
 * collection, then a present or a plain clearing of the screen. What a tap does changes as the
 * steps go on, by replacing the hide listener. SetData has to come first, as it finds the present
 * that decides the last steps.
 */
#include "match3/session/win/screen/LevelAwardScreenView.h"

#include "data/config/settings/WellDoneScreenSettings.h"
#include "data/progress/AppModel.h"
#include "framework/core/Flow.h"
#include "platform/core/FromAsset.h"

namespace Tallow {

REGISTER_COMPONENT(LevelAwardScreenView);

/// A level of the kitchen has no building, worker, card or present.
static bool IsTownLevel() { return AppModel::ObjectsType != BuildingType::Kitchen; }

void LevelAwardScreenView::SetData(int goldAdded) {
    _wellDone->SetData(goldAdded);
    _special->InitContainer();
}

Task<> LevelAwardScreenView::ShowingAwaitable() {
    OverrideHideListener();
    co_await BaseAwardScreenView::ShowingAwaitable();
    Flow flow({}, "Level award");
    flow.WithTask([this] { return Praise(); }, "Praise");
    flow.WithTask([this] { return CountCoins(); }, "CountCoins");
    if (IsTownLevel()) flow.WithTask([this] { return OfferWorker(); }, "OfferWorker");
    flow.WithTask([this] { return CollectCoins(); }, "CollectCoins");
    // GivePresent calls HideRewardUi itself, so the bar and the gold panel go away on both paths.
    if (_special->IsHaveSpecialReward())
        flow.WithTask([this] { return GivePresent(); }, "GivePresent");
    else
        flow.WithTask([this] { return HideRewardUi(); }, "HideRewardUi");
    flow.WithTask([this] { return _wellDone->HidingAwaitable(); }, "HidingAwaitable");
    co_await flow.Run();
}

// Only the writing is waited for; the bar advances while the coins are already being counted.
Task<> LevelAwardScreenView::Praise() {
    Tasks().Run(HudController->HideAwaitable());
    co_await _writing->ShowWellDoneAwaitable();
    _wellDone->ShowGoldPanel();
    WellDoneScreenContainer::ShowGirl();
    Tasks().Run(AdvanceBuilding());
    Tasks().Run(_writing->MoveToReadyAwaitable());
}

Task<> LevelAwardScreenView::AdvanceBuilding() {
    co_await _special->ShowInstrumetsBoxAwaitable();
    co_await _special->AnimateProgress();
}

Task<> LevelAwardScreenView::CountCoins() {
    OverrideHideListener(Bind(&**_wellDone, &WellDoneScreenContainer::CancelTokenSource));
    return _wellDone->ShowWellDoneAnimation();
}

Task<> LevelAwardScreenView::OfferWorker() {
    // The card waits until the offer is settled, then appears while CollectCoins is already
    // listening for a tap.
    co_await _wellDone->ActivateSupportSequence();
    Tasks().Run(_special->ProcessAwaitable());
}

Task<> LevelAwardScreenView::CollectCoins() {
    _wellDone->DeactivateSupportSequence();
    OverrideHideListener(Bind(&**_special, &SpecialRewardContainer::CompleteSequence));
    co_await _special->ActionAwaiter();
    // The first tap sends the coins off. The second wait is set up before they fly, and the screen
    // goes on a quarter of a second after the flight even if no tap comes.
    Task<> nextTap = _special->ActionAwaiter();
    co_await _wellDone->GetMoneySequence();
    _special->PlayHideRewardLabelAnimation();
    _wellDone->DisableCoins();
    Tasks().Run(_writing->HideAwaitable());
    co_await FirstOf(Seconds(0.25), std::move(nextTap)); // the purse is seen full
}

Task<> LevelAwardScreenView::GivePresent() {
    Tasks().Run(_rewardLabel->ShowAwaitable());
    Tasks().Run(_special->PlaySmallBoxAnimationAwaitable());
    Tasks().Run(HideRewardUi());
    co_await _special->ShowBoxAnimation();
    // Up to here a tap still calls CompleteSequence, which nothing in this step waits for; from
    // now on it opens the box and then takes what was in it.
    OverrideHideListener(Bind(&**_special, &SpecialRewardContainer::GetAnimationReward));
    co_await _special->GetSpecialReward();
    co_await _special->GetRewardContent();
    Tasks().Run(_rewardLabel->HideAwaitable());
}

Task<> LevelAwardScreenView::HideRewardUi() {
    WellDoneScreenContainer::HideGirl();
    _wellDone->HideGoldPanel();
    Tasks().Run(_special->HideInstrumentBoxAwaitable());
    const auto settings = FromAsset<WellDoneScreenSettings>("Settings/WellDoneScreenSettings.json");
    // The pause comes from the settings; the end of the bar's own hiding is not waited for.
    co_await RealMilliseconds(settings.HideRewardUiAnimationLength);
}

} // namespace Tallow
