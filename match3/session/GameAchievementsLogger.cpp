/*
 * Reports a finished level to the analytics from the statistics, the boosters, the bonuses and the
 * matches. Log serves both outcomes: the end event goes first, then the win or the loss with its
 * counter, the course of the level and the totals of what was removed. It passes a loss on to the
 * achievements itself, while for a win LogAchievement has to be called apart from it.
 */
#include "match3/session/GameAchievementsLogger.h"

#include "analytics/SharedAnalyticsData.h"
#include "data/AdvantageTypeHandler.h"
#include "data/progress/AppModel.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

void GameAchievementsLogger::Log(bool isDone, const std::string& reason, int awardCoins) {
    const std::string result = isDone ? "win" : "fail";
    LogEnd(result, reason);
    Analytics->LogLevelEvent(isDone, result, Moves(), Levels->PurchasedMoves);
    isDone ? LogWin(awardCoins) : LogLoss();
    LogCourse(result);
    // A loss has a name of its own here, exit_fail instead of fail.
    Analytics->LogLevelCurrencyEvent(isDone ? "win" : "exit_fail");
    LogRemovals();
    if (!isDone) LogAchievement(false);
}

void GameAchievementsLogger::LogFailLevel() {
    if (!Stats->MovesSpent) return; // a try counts from its first move
    Achievements->LogFailLevelAchievement({.LastLevelAttempt = Progression->GetLastLevelAttempts()});
}

int GameAchievementsLogger::Attempts() const {
    return UserDataContainer->playerData.GetProperty(GamePropertyNames::LastLevelAttempt);
}

std::optional<std::string> GameAchievementsLogger::OwnedAdvantage() const {
    auto advantage = AdvantageTypeHandler::ToAdvantageType(AppModel::ObjectsType);
    // None for a building without an advantage, too; amulets are looked up by the number of the
    // building type.
    if (!advantage || !UserDataContainer->bonusesData.IsHaveAmulet(int(AppModel::ObjectsType))) return {};
    return EnumName(*advantage);
}

void GameAchievementsLogger::LogEnd(const std::string& result, std::string reason) {
    // Without a reason, a win after buying 5 moves is sent as win_extramoves, and one without
    // bought moves as win. A given reason goes out unchanged.
    if (reason.empty()) reason = result + (Levels->PurchasedMoves > 0 ? "_extramoves" : "");
    // Counted from the shared start time; LogCourse counts from the one in Stats.
    int seconds = ServerTime::ToUnixTimeSeconds() - SharedAnalyticsData::StartLevelTime;
    Analytics->LogEndLevelEvent(Attempts(), reason, Moves(), seconds, Levels->PurchasedMoves);
}

void GameAchievementsLogger::LogWin(int awardCoins) {
    ++Levels->WinCount;
    Analytics->LogLevelCompleteEvent(Moves(), Boosters->GetCollectedBoosters(), !Stats->UsedBonuses.empty(),
                                     OwnedAdvantage(), awardCoins);
    Analytics->LogLevelUpEvent(awardCoins);
    Analytics->LogLevelCompleteCurrencyEvent(Levels->TotalGoldSpendOnMatch3);
}

void GameAchievementsLogger::LogLoss() {
    ++Levels->FailCount;
    // Names the building's advantage whether or not its amulet is owned, while LogWin asks
    // OwnedAdvantage.
    Analytics->LogLevelFailEvent(GoalsView->GetGoalsValues(), Moves(), Attempts(),
                                 AdvantageTypeHandler::ToAdvantageType(AppModel::ObjectsType),
                                 Boosters->GetCollectedBoosters());
}

void GameAchievementsLogger::LogCourse(const std::string& result) {
    // A move with two entries sends two events, both under the number of that move.
    for (const auto& [move, obstacles] : Stats->ObstaclesByMove)
        for (const RemovedObstacleData& removed : obstacles)
            Analytics->LogGameObstaclesEvent(removed.ObstacleType, removed.Count, move);
    Analytics->LogLevelTimeEvent(result, Levels->PurchasedMoves,
                                 ServerTime::ToUnixTimeSeconds() - Stats->StartLevelTime);
    Analytics->LogLevelResourceEvent(int(Stats->UsedBonuses.size()),
                                     int(Boosters->GetCollectedBoosters().size()));

    const WorkerInfo worker{AppModel::ObjectsType, WorkerType::Support};
    if (UserDataContainer->workersData.IsActiveWorker(worker.GetId()))
        Analytics->LogGameX2Event(worker.GetKey(), result);
    if (auto advantage = OwnedAdvantage()) Analytics->LogGameAdvantageEvent(*advantage, result);

    Boosters->SendAllLogs(result);
    Bonuses->SendAllData(result);
    Matches->LogEvents(result);
}

void GameAchievementsLogger::LogRemovals() {
    // Takes any of the counts below, whatever enum they are keyed by.
    auto log = [this](const auto& counts) {
        for (const auto& [kind, count] : counts) Analytics->GameBalls(EnumName(kind), count);
    };
    log(Stats->RemovedSlots);
    log(Stats->RemovedSlotsByColor);
    log(Stats->RemovedCells);
    Analytics->SetUserProperties();
}

void GameAchievementsLogger::LogAchievement(bool isDone) {
    // A loss without a move isn't a try, as in LogFailLevel; a win is passed on in any case.
    if (!isDone && !Stats->MovesSpent) return;
    const LevelInfoData& level = CurrentLevelInfo->Info();
    Achievements->LogLevelCompleteGameAchievement(
        {.BuildingType = level.BuildingType,
         .LevelIsDone = isDone,
         .LastLevelAttempt = Progression->GetLastLevelAttempts(),
         .AttemptMoves = Stats->AttemptMoves,
         .GoalsData = LevelProvider->GoalsOf({level.Level, Progression->Scope()})});
}

} // namespace Tallow
