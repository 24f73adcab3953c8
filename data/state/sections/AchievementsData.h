#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

struct Achievement {
    int Id = 0, Value = 0, AwardsGot = 0, CurrentStage = 0;
};
BOOST_DESCRIBE_STRUCT(Achievement, (), (Id, Value, AwardsGot, CurrentStage))

struct AchievementAward {
    int Id = 0, Type = 0;
};
BOOST_DESCRIBE_STRUCT(AchievementAward, (), (Id, Type))

/// The progress, stage and awards of each achievement, by its id.
class AchievementsData : public UserData<AchievementsData> {
public:
    const OrderedMap<int, Achievement>& Achievements() const { return achievements; }
    const OrderedMap<int, int>& AchievementAwards() const { return achievementAwards; }
    const OrderedMap<int, int>& AchievementTimings() const { return achievementTimings; }
    /// How many different awards were given.
    int RewardCounter() const { return rewardCounter; }

    /// Adds the progress to what is known; a stage never goes down.
    void UpdateAchievement(const Achievement& data);
    void ResetAchievementProgress(int achievementId);
    int GetCurrentAchievementStage(int achievementId) const;
    void AddAchievementAward(int achievementId, const AchievementAward& award);
    /// Written with the section's next change.
    void SetAchievementTiming(int achievementId, int time) { achievementTimings[achievementId] = time; }

private:
    OrderedMap<int, Achievement> achievements;
    OrderedMap<int, int> achievementAwards, achievementTimings;
    int rewardCounter = 0;
    BOOST_DESCRIBE_CLASS(AchievementsData, (), (), (),
                         (achievements, achievementAwards, achievementTimings, rewardCounter))
};

} // namespace Tallow
