/*
 * Takes a won level from its last move to the next scene, and keeps the booking apart from the
 * show. `Secure` saves what is already certain and promises the rest, `Run` plays the steps, and
 * `Book` pays what was promised. `_isOwed` links them: `Secure` sets it and `Book` clears it, so
 * `Run` and `Dispose` can both call `Book`. `Run` calls `Secure` itself, which has no effect if
 * that was done before.
 */
#include "match3/session/win/WinSequence.h"

#include "data/economy/SpecialRewardUtils.h"
#include "data/progress/AppModel.h"
#include "framework/core/Flow.h"
#include "framework/events/EventsBus.h"
#include "match3/session/LevelEvents.h"
#include "match3/session/win/TapToSkip.h"
#include "match3/session/win/screen/LevelAwardScreenView.h"
#include "toolkit/audio/AudioClipNames.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

void WinSequence::Secure(int movesLeft) {
    // A level number above 0 means that this win is already secured; `Run` relies on that when it
    // calls here again.
    if (_level > 0) return;
    _level = AppModel::Level;
    _building = AppModel::ObjectsType;
    // Set before the entries below, so that `Book` still pays if one of them fails.
    _isOwed = true;
    // `Book` may call `Skip` without the show ever having begun, and `Skip` needs the number of
    // moves.
    Final->Init(movesLeft);
    EventsBus::Publish(LevelWonEvent{}); // first: the tries don't count this one
    // No entry depends on the success of another. All are saved together, at the end of this frame.
    Guarded("The winnings of a level", [&] { PromiseWinnings(movesLeft); });
    Guarded("The points of a win", [this] { Progression->OnLevelWon(); });
    Guarded("The coupons of a win", [this] { Coupons->UpdateCouponsCount(); });
    Guarded("The statistics of a win", [this] { Stats->OnLevelFinished(); });
    Guarded("The achievements of a win", [this] { Achievements->LogAchievement(true); });
    Guarded("The offers after a win", [this] { SituationalOffers->ClearDataFromWin(); });
    if (_building != BuildingType::Kitchen)
        Guarded("The parcel after a win", [this] { OfferTriggers->CheckStartBundleTriggers(true, _level); });
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

void WinSequence::PromiseWinnings(int movesLeft) {
    const bool isKitchen = _building == BuildingType::Kitchen;
    const int coins = Award->GetSkipped(movesLeft);
    WonLevel won{.Level = Progression->GetLastLevel(),
                 .IsKitchen = isKitchen,
                 .Gold = M3GameDetails->Modify(coins),
                 .Savings = isKitchen ? 0 : coins};
    // Has a guard of its own, so that a failing look at the gifts doesn't keep the coins from
    // being promised.
    Guarded("The gifts of a win", [&] {
        if (isKitchen) return;
        // The present belongs to the level that comes next: winning level 12 looks for a reward at
        // level 13.
        if (SpecialRewardUtils::GetRewardFromLevel(_level + 1)) won.PresentLevel = _level + 1;
        if (LevelRewards->Get(_level).Type == SpecialContainerType::ExtraCoins)
            won.ExtraCoins = Award->ExtraCoinsAward();
    });
    Winnings->Promise(won);
}

Task<> WinSequence::Run(int movesLeft) {
    _hasBegun = true;
    Secure(movesLeft);
    BonusesProvider->LockForGood();
    co_await NextFrame(); // the others hear of the end first

    Flow flow({}, "Win");
    flow.WithVoid([this] { ClearTheStage(); }, "ClearTheStage");
    flow.WithTask([this] { return EndScreen->RunAwaitable(Award->Get()); }, "EndScreen");
    flow.WithTask([this] { return ShowMedal(); }, "Medal");
    flow.WithTask([this] { return BlastTheBoard(); }, "FinalBlast");
    flow.WithVoid([this] { CountBlasts(); }, "Statistics");
    flow.WithTask([this] { return ShowVault(); }, "CashVault");
    flow.WithTask([this] { return ShowAward(); }, "AwardScreen");
    // An error in the show is reported and goes no further, since the booking and the way home
    // have to follow in any case.
    try {
        co_await flow.Run();
    } catch (...) {
        ReportError(std::current_exception(), "The win of a level");
    }
    // Comes before the change of scenes. `Dispose` then finds nothing owed.
    Book();
    GoHome();
}

void WinSequence::ClearTheStage() {
    CloseWindowCommand->ExecuteWithoutHud();
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = false});
    SettingsPanel->SetActive(false);
}

Task<> WinSequence::ShowMedal() {
    if (Progression->Scope() == GameScope::CookingEvent || !WinnersEvent->IsEventStarted()) co_return;
    MedalScreen->SetImageAndValue(Progression->GetLastLevelAttempts());
    co_await MedalScreen->RunAwaitable();
}

Task<> WinSequence::BlastTheBoard() {
    Stats->IsLevelFinished = true;
    // The first level outside the kitchen has no blast: `Skip` tallies everything at once, and the
    // hint to tap isn't shown.
    if (_level == 1 && _building != BuildingType::Kitchen) co_return Final->Skip();
    EventsBus::Publish(SkipEvent{true});
    // Held by this coroutine, so the saving with each coin stops when the blast is over.
    const Subscription coins = EventsBus::Listen<SlotToCoin>([this] { CountBlasts(); });
    co_await Final->Run();
    EventsBus::Publish(SkipEvent{false});
    Award->Promise(M3GameDetails->AwardsModificator());
}

void WinSequence::CountBlasts() {
    Stats->OnLevelFinished();
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

Task<> WinSequence::ShowVault() {
    VaultScreen->SetCoinsCount(Award->Get());
    return VaultScreen->RunAwaitable();
}

Task<> WinSequence::ShowAward() {
    auto& screen = AwardScreens->Build<LevelAwardScreenView>();
    screen.SetData(Award->Get());
    Audio->Execute<SetFieldSoundVolumeCommand>(0.f);
    Audio->Execute<PlayEffectCommand>(AudioClipNames::Match3LevelEnd);
    Final->DisableGameFieldView();
    co_await screen.ShowAsync();
}

void WinSequence::GoHome() {
    // Uses the copy made in `Secure`, because `AppModel` may already name another level's
    // building.
    if (_building == BuildingType::Kitchen)
        LoadSceneCommands->Get<LoadCookingEventSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
            _building, SceneIniters->CookingEvent());
    else
        LoadSceneCommands->Get<LoadMapSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
            _building, SceneIniters->MapAfterGame(_level, true));
}

void WinSequence::Book() {
    // The flag is cleared before anything is paid, so neither a second call nor a failure below
    // can lead to paying twice. Without a call to `Secure` nothing is owed, and leaving a level
    // that wasn't won books nothing.
    if (!std::exchange(_isOwed, false)) return;
    Guarded("The winnings of a level", [this] {
        Final->Skip(); // a show that was broken off is paid like one that was skipped
        // Never lowers what the award already holds: 120 stays 120 if the tallies give 100, and
        // becomes 150 if they give 150.
        Award->AwardCoins = std::max(Award->AwardCoins, Award->Get(M3GameDetails->AwardsModificator()));
        Award->Apply(M3GameDetails->AwardsModificator());
    });
    Guarded("The records of a win", [this] { Achievements->Log(true, "", Award->AwardCoins); });
    Guarded("The analytics of a win", [this] { Analytics->OnWon(); });
    // Follows the payment, so the promise stands until `Apply` has been tried.
    Guarded("The end of a win", [this] { Winnings->Settle(); });
    Guarded("The cloud copy of a win", [this] { Synchronization->StartSynchronization(); });
}

} // namespace Tallow
