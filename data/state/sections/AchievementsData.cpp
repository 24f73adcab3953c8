/*
 * Adds up achievement progress and awards in maps by id. Only `UpdateAchievement` makes an
 * achievement's entry; the other methods make none for an unknown id.
 */
#include "data/state/sections/AchievementsData.h"

#include "platform/core/Numbers.h"

namespace Tallow {

void AchievementsData::UpdateAchievement(const Achievement& data) {
    if (Achievement* known = achievements.TryGet(data.Id)) {
        // Value 5 at stage 2, updated with value 3 at stage 1, gives 8 at stage 2.
        known->Value += data.Value;
        known->CurrentStage = std::max(known->CurrentStage, data.CurrentStage);
    } else {
        achievements[data.Id] = data;
    }
    Invalidate();
}

void AchievementsData::ResetAchievementProgress(int achievementId) {
    if (Achievement* known = achievements.TryGet(achievementId)) Store(known->Value, 0);
}

int AchievementsData::GetCurrentAchievementStage(int achievementId) const {
    const Achievement* known = achievements.TryGet(achievementId);
    return known ? known->CurrentStage : 0;
}

void AchievementsData::AddAchievementAward(int achievementId, const AchievementAward& award) {
    // An award id given twice counts once here, while `AwardsGot` grows at each call, from 0 if it
    // was negative.
    if (achievementAwards.TryAdd(award.Id, award.Type)) rewardCounter = LimitedSum(rewardCounter, 1);
    if (Achievement* known = achievements.TryGet(achievementId))
        known->AwardsGot = LimitedSum(std::max(known->AwardsGot, 0), 1);
    Invalidate();
}

} // namespace Tallow
