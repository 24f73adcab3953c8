/*
 * Turns the moments of a level into entries for the recorders and events for the analytics
 * services. OnSetUp stores the level's number in _level, and every tutorial event depends on it,
 * so it must run before the calls that may log one. Until then _level is 0, which matches no
 * tutorial level.
 */
#include "match3/session/LevelAnalytics.h"

#include "analytics/SharedAnalyticsData.h"
#include "data/progress/AppModel.h"
#include "framework/core/ServerTime.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

void LevelAnalytics::InitializeRecorders() {
    Boosters->Initialize();
    Bonuses->Initialize();
    Matches->Initialize();
}

void LevelAnalytics::OnSetUp(int seconds) {
    // Must come before LogTutorialStep and IsTutorialLevel below, which compare against it.
    _level = AppModel::Level;
    Levels->SetLevels(_level);
    SharedAnalyticsData::StartLevelTime = ServerTime::ToUnixTimeSeconds();
    Product->LogStartGameEvent(UserDataContainer->generalData.RunCounter);
    LogTutorialStep(TutorialReason::start);
    if (!IsTutorialLevel(1)) return;
    Product->LogTutorialLevelStartEvent(seconds);
    Product->LogStartLevelEvent(0, 0, 0, 0, 0); // it has no start window to tell of it
}

bool LevelAnalytics::IsTutorialLevel(int level) const {
    return _level == level && Progression->Scope() != GameScope::CookingEvent;
}

void LevelAnalytics::LogTutorialStep(const char* reason) {
    if (IsTutorialLevel(1)) All->LogTutorialEvent(9, reason);
    if (IsTutorialLevel(2)) All->LogTutorialEvent(13, reason);
}

void LevelAnalytics::OnChipRemoved(SlotType type, int step) {
    Boosters->CollectLog(type, step);
    // The recorder above gets every chip, but the event goes out only for the types that Filter
    // lets through.
    if (BoosterUseDataLogger::Filter(type)) Product->BoosterSpent(EnumName(type), step);
}

void LevelAnalytics::OnBonusUsed(BonusType type, int step) {
    Levels->AddBonusLevelCurrencyAmount(type);
    Product->BonusSpent(EnumName(type), step);
    Bonuses->LogData(type, step);
}

void LevelAnalytics::OnWon() {
    Product->LogGameAttemptEvents();
    Social->LogAchievedLevelEvent(Progression->GetLastLevel());
    Attribution->LogAchievedLevelEvent(Progression->GetLastLevel());
}

void LevelAnalytics::OnLeft(int seconds) {
    // The win is read from the progression and not passed in, so the progression must know of it
    // before the scene ends.
    bool isWon = Progression->IsNewLevel();
    if (IsTutorialLevel(1))
        Product->LogTutorialLevelEndEvent(isWon ? "complete" : "exit_app", isWon, seconds);
}

void LevelAnalytics::OnFocusLost(int seconds) {
    const WindowsController* windows = WindowsController::Current();
    std::string window = windows ? windows->GetTopWindowName() : "";
    // With a window open the session ends under that window's name, otherwise under the level's:
    // level 7 gives "level_7". There may be no window controller at all, which reads as no window.
    Product->LogSessionEndCommonEvent(window.empty() ? Format("level_{0}", _level) : window);
    Product->LogSessionGamesEvent();
    if (IsTutorialLevel(1))
        Product->LogTutorialLevelEndEvent("exit_session", Progression->IsNewLevel(), seconds);
}

} // namespace Tallow
