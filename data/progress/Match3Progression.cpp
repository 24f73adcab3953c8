#include "data/progress/Match3Progression.h"

#include "framework/core/ServerTime.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

using namespace GamePropertyNames;

int Match3Progression::GetLastLevel() const { return std::max(Player().GetLevel(), 1); }
int Match3Progression::GetLastLevelAttempts() const { return Player().GetProperty(LastLevelAttempt); }

void Match3Progression::UpdateLevelAttempts(int value) {
    Player().SetProperty(LastLevelAttempt, value == 0 ? 0 : GetLastLevelAttempts() + value);
    Save();
}

void Match3Progression::SetLevel(int level) {
    int current = Player().GetLevel();
    if (level < current) Log().Error("level < GetProperty(GamePropertyNames.Level)");
    if (level == current) return;
    Log().Info(Format("SetLevel level: {0}", level));
    _isNewLevel = true;
    Player().SetProperty(Level, level);
    for (const char* ofTheOldLevel : {LastCheatTime, LastPrevLevelAttempt, TimeForPrev, LastLevelAttempt})
        Player().SetProperty(ofTheOldLevel, 0);
    Save();
}

void Match3Progression::OnLevelCompleted() {
    _isNewLevel = true;
    ++LevelsPlayedCount;
    UserDataContainer->analyticsData.SetAttemptExitCount(0);
    Player().SetProperty(TimeForPrev, ServerTime::ToUnixTimeSeconds());
    Player().SetProperty(Level, GetLastLevel() + 1);
    Player().SetProperty(LastPrevLevelAttempt, GetLastLevelAttempts());
    Player().SetProperty(LastCheatTime, 0);
    Player().SetProperty(LastLevelAttempt, 0);
    Save();
}

void Match3Progression::OnLevelFailed() {
    _isNewLevel = false;
    ++LevelsPlayedCount;
    Save();
}

} // namespace Tallow
