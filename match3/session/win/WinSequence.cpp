#include "match3/session/win/WinSequence.h"

#include "data/economy/SpecialRewardUtils.h"
#include "data/progress/AppModel.h"
#include "framework/core/Flow.h"
#include "framework/events/EventsBus.h"
#include "match3/session/win/TapToSkip.h"
#include "match3/session/win/screen/LevelAwardScreenView.h"
#include "platform/core/Numbers.h"
#include "platform/core/Preferences.h"
#include "toolkit/audio/AudioClipNames.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

Task<> WinSequence::Run(int movesLeft) {
    _level = AppModel::Level;
    _building = AppModel::ObjectsType;
    _isOwed = true;
    Final->Init(movesLeft);
    BonusesProvider->LockForGood();
    co_await NextFrame(); // lives and attempts hear of the end first

    const Preferences::SaveTogether all; // the award screen grants gifts before the level counts as won
    Flow flow({}, "Win");
    flow.WithVoid([this] { ClearTheStage(); }, "ClearTheStage");
    flow.WithTask([this] { return EndScreen->RunAwaitable(Award->Get()); }, "EndScreen");
    flow.WithTask([this] { return ShowMedal(); }, "Medal");
    flow.WithTask([this] { return BlastTheBoard(); }, "FinalBlast");
    flow.WithVoid([this] { Stats->OnLevelFinished(); }, "Statistics");
    flow.WithTask([this] { return ShowVault(); }, "CashVault");
    flow.WithTask([this] { return ShowAward(); }, "AwardScreen");
    try {
        co_await flow.Run();
    } catch (...) {
        ReportError(std::current_exception(), "The win of a level");
    }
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
    if (_level == 1 && _building != BuildingType::Kitchen) co_return Final->Skip();
    EventsBus::Publish(SkipEvent{true});
    co_await Final->Run();
    EventsBus::Publish(SkipEvent{false});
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
    if (_building == BuildingType::Kitchen)
        LoadSceneCommands->Get<LoadCookingEventSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
            _building, SceneIniters->CookingEvent());
    else
        LoadSceneCommands->Get<LoadMapSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
            _building, SceneIniters->MapAfterGame(_level, true));
}

void WinSequence::Book() {
    if (!std::exchange(_isOwed, false)) return;
    // No entry depends on the success of another.
    Guarded("The coins of a win", [this] { PayCoins(); });
    Guarded("The gifts of a win", [this] { GrantGifts(); });
    Guarded("The savings of a win", [this] { FillOffers(); });
    Guarded("The achievements of a win", [this] { Achievements->Log(true, "", Award->AwardCoins); });
    Guarded("The analytics of a win", [this] { Analytics->OnWon(); });
    Guarded("The progress of a win", [this] { Progression->OnLevelCompleted(); });
    Guarded("The offers after a win", [this] { SituationalOffers->ClearDataFromWin(); });
    Guarded("The cloud copy of a win", [this] { Synchronization->StartSynchronization(); });
}

void WinSequence::PayCoins() {
    Final->Skip(); // a show that was broken off is paid like one that was skipped
    const IAwardsModificator& modificator = M3GameDetails->AwardsModificator();
    const int gold = Award->Get(modificator);
    AnalyticsData& totals = UserDataContainer->analyticsData;
    totals.SetCurrencyGetGame(LimitedSum(totals.CurrencyGetGame(), gold));
    totals.SetCurrencyAllGet(LimitedSum(totals.CurrencyAllGet(), gold));
    Award->AwardCoins = std::max(Award->AwardCoins, gold);
    Award->Apply(modificator);
}

void WinSequence::GrantGifts() {
    if (_building == BuildingType::Kitchen) return;
    if (auto present = SpecialRewardUtils::GetRewardFromLevel(_level + 1)) Award->ApplyPresent(*present);
    if (LevelRewards->Get(_level).Type == SpecialContainerType::ExtraCoins) Award->ApplyExtraAward();
}

void WinSequence::FillOffers() {
    if (_building == BuildingType::Kitchen) return;
    Vault->AddCoins(Award->Get());
    Coupons->UpdateCouponsCount();
}

} // namespace Tallow
