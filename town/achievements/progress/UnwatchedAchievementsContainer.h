#pragma once
#include "town/achievements/progress/AchievementsProgressContainer.h"

namespace Tallow {

struct UnwatchedAchievement {
    int Steps = 0;         // stages reached, and not yet claimed
    bool Appeared = false; // one of them has been
};

/// The stages that the player has reached in this run and has yet to see in the home window. They are
/// forgotten at the exit, and stay claimable; what the town has yet to announce is saved.
class UnwatchedAchievementsContainer : public IDependent {
public:
    /// What the home window has yet to show, by id.
    OrderedMap<int, UnwatchedAchievement> UnwatchedCurrentSessionAchievements;
    /// The progress with which the last level began, by id.
    OrderedMap<int, int> CurrentLevelAchievements;

    void Add(int id, int stepsDone);
    /// They were another town's.
    void Forget();
    void SetCurrentLevelAchievementsValues();

private:
    Dependency<AchievementsDataContainer> Definitions{this};
    Dependency<AchievementsProgressContainer> Progress{this};
};

} // namespace Tallow
