#pragma once
#include "analytics/LevelRecorders.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/LevelProvider.h"
#include "data/progress/Match3Progression.h"
#include "match3/session/LevelStatsProvider.h"
#include "match3/session/hud/GoalsView.h"

namespace Tallow {

/// Tells the analytics and the achievements how a level has ended.
class GameAchievementsLogger : public IDependent {
public:
    /// Of a win, before the progression moves on; the achievements have heard of it by then. Without a
    /// reason, the result is the reason.
    void Log(bool isDone, const std::string& reason = "", int awardCoins = 0);
    void LogAchievement(bool isDone);
    /// The player gives the level up.
    void LogFailLevel();

private:
    int Moves() const { return Stats->CurrentStep() + Levels->PurchasedMoves; }
    int Attempts() const;
    /// The name of the advantage of the level's building, if the player owns its amulet.
    std::optional<std::string> OwnedAdvantage() const;

    void LogEnd(const std::string& result, std::string reason);
    void LogWin(int awardCoins);
    void LogLoss();
    void LogCourse(const std::string& result);
    void LogRemovals();

    Dependency<LevelStatsProvider> Stats{this};
    Dependency<CurrentLevelInfoContainerWrapper> CurrentLevelInfo{this};
    Dependency<IAchievementsLog> Achievements{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<BoosterUseDataLogger> Boosters{this};
    Dependency<BonusUsedLogger> Bonuses{this};
    Dependency<LevelMatchesLogger> Matches{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<Match3LevelsLogger> Levels{this};
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<ILevelProvider> LevelProvider{this};
};

} // namespace Tallow
