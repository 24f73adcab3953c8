#pragma once
#include "town/achievements/awards/DecorationAwardProvider.h"

namespace Tallow {

class BaseAchievementAward;

/// Hands out the awards of reached stages, one after another: a decoration if the home has room, at most one
/// a claim; else what the stage promises, or plain gold to a beginner. The HUD is away for each.
class AchievementsAwardController : public IDependent {
public:
    /// That of one stage. These tell whether the player has taken all that there was.
    Task<bool> GetAwardAwaitable(const AchievementData& achievement, int stage) {
        return Claim(achievement, stage, stage);
    }
    /// All that are pending.
    Task<bool> GetAwardsAwaitable(const AchievementData& achievement) {
        return Claim(achievement, Progress->GetGivenPresentsCount(achievement.Id),
                     Progress->GetAchievementStage(achievement.Id));
    }
    /// Those that are still to be had, reached or not.
    int AwardsAvailable(int achievementId, int stagesCount) const {
        return stagesCount - Progress->GetGivenPresentsCount(achievementId);
    }
    /// Of those with an award to claim, the one whose stage was reached last; or -1.
    int GetLastAchievementIdAvailableAward() const;

private:
    using AwardList = std::vector<std::shared_ptr<BaseAchievementAward>>;
    Task<bool> Claim(AchievementData achievement, int firstStage, int lastStage);
    AwardList BuildAwards(const AchievementData& achievement, int firstStage, int lastStage) const;

    Dependency<AchievementsProgressContainer> Progress{this};
    Dependency<DecorationAwardProvider> Decorations{this};
};

} // namespace Tallow
