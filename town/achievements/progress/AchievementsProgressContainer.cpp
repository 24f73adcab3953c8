/*
 * Reads the saved progress, stages and awards, and holds stages and present counts to what the
 * config has. Pending awards are the reached stages less the given ones, and a stage is announced
 * only while an award is pending. Each award is saved with its type under a key made of
 * achievement and stage, and the award types are read back from these records.
 */
#include "town/achievements/progress/AchievementsProgressContainer.h"

namespace Tallow {

int AchievementsProgressContainer::GetProgress(int id) const {
    return Saved().Achievements().ValueOr(id, {}).Value;
}

int AchievementsProgressContainer::GetAchievementStage(int id) const {
    // A player without a record is at -1, not at stage 0. An unknown id has no stages, so the
    // range shrinks to -1.
    return std::clamp(Saved().Achievements().ValueOr(id, {.CurrentStage = -1}).CurrentStage, -1,
                      GetStagesCount(id) - 1);
}

int AchievementsProgressContainer::GetGivenPresentsCount(int id) const {
    return std::clamp(Saved().Achievements().ValueOr(id, {}).AwardsGot, 0, GetStagesCount(id));
}

void AchievementsProgressContainer::RecalculateStageValue(const AchievementData& achievement) {
    const int stage = AchievementsUtils::StepsDone(GetProgress(achievement.Id), achievement.StageValues);
    if (stage > GetAchievementStage(achievement.Id)) Add(achievement.Id, 0, stage);
}

/// Under it stands how many stages the town has announced.
static std::string AnnouncedKey(int id) { return Format("announced_achievement_{0}", id); }

bool AchievementsProgressContainer::IsUnannounced(int id) const {
    // Once stage 1 is announced the property is 2, so stage 1 is no news any more, but stage 2
    // will be.
    return GetPendingAwardsCount(id) > 0 &&
           GetAchievementStage(id) >= UserData->playerData.GetProperty(AnnouncedKey(id));
}

void AchievementsProgressContainer::OnAnnounced(int id) {
    UserData->playerData.SetProperty(AnnouncedKey(id), GetAchievementStage(id) + 1);
}

void AchievementsProgressContainer::OnAwardGiven(int id, int stage, AchievementAwardType type) {
    // Achievement 7 at stage 2 gets the key 702; keys stay distinct only below 100 stages.
    Saved().AddAchievementAward(id, {ToAwardId(id, stage), int(type)});
}

AchievementAwardType AchievementsProgressContainer::GetAwardType(int id, int stage) const {
    if (const int* type = Saved().AchievementAwards().TryGet(ToAwardId(id, stage)))
        return AchievementAwardType(*type);
    Log().Error(Format("There is no achievement award for this key '{0}'", ToAwardId(id, stage)));
    return AchievementAwardType::BoostersPackages;
}

std::vector<AchievementAwardType> AchievementsProgressContainer::GetGivenPresentTypes(int id) const {
    std::vector<AchievementAwardType> types;
    // Relies on stages being claimed in order from 0; a missing record is logged and counts as
    // BoostersPackages.
    for (int stage = 0; stage < GetGivenPresentsCount(id); ++stage) types.push_back(GetAwardType(id, stage));
    return types;
}

// DecorationAwardProvider takes this count as the index of the next decoration, so each one
// recorded moves it on.
int AchievementsProgressContainer::GetHomeDecorationsGot() const {
    int count = 0;
    for (const auto& [award, type] : Saved().AchievementAwards())
        count += type == int(AchievementAwardType::HomeDecoration);
    return count;
}

} // namespace Tallow
