/*
 * Keeps, by achievement id, the stages still to be shown and a snapshot of progress that is
 * refilled from the saved values on request.
 */
#include "town/achievements/progress/UnwatchedAchievementsContainer.h"

namespace Tallow {

void UnwatchedAchievementsContainer::Add(int id, int stepsDone) {
    UnwatchedAchievement& unwatched = UnwatchedCurrentSessionAchievements[id];
    // Replacing the whole entry also puts Appeared back to false: 1 step that has appeared, plus
    // 2, becomes 3 that haven't.
    unwatched = {.Steps = unwatched.Steps + stepsDone};
}

void UnwatchedAchievementsContainer::Forget() {
    UnwatchedCurrentSessionAchievements.clear();
    CurrentLevelAchievements.clear();
}

void UnwatchedAchievementsContainer::SetCurrentLevelAchievementsValues() {
    for (const AchievementData& achievement : Definitions->Achievements())
        CurrentLevelAchievements[achievement.Id] = Progress->GetProgress(achievement.Id);
}

} // namespace Tallow
