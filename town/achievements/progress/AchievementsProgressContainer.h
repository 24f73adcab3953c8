#pragma once
#include "data/state/UserDataContainer.h"
#include "town/achievements/progress/AchievementsDataContainer.h"

namespace Tallow {

enum class AchievementAwardType { BoostersPackages = 0, HomeDecoration = 1 };

/// What the player has reached and received, by achievement. Stages count from 0, and never go down. Whatever
/// the save holds, both stay within the stages that there are.
class AchievementsProgressContainer : public IDependent {
public:
    int GetProgress(int id) const;
    /// -1 before the first.
    int GetAchievementStage(int id) const;
    void Add(int id, int count, int stage) { Saved().UpdateAchievement({id, count, 0, stage}); }
    void ResetAchievementProgress(int id) { Saved().ResetAchievementProgress(id); }
    /// Catches up with thresholds that were lowered.
    void RecalculateStageValue(const AchievementData& achievement);

    /// Whether the town has yet to announce its last stage. One that is claimed needs no announcement.
    bool IsUnannounced(int id) const;
    void OnAnnounced(int id);

    static int ToAwardId(int id, int stage) { return id * 100 + stage; }
    void OnAwardGiven(int id, int stage, AchievementAwardType type);
    AchievementAwardType GetAwardType(int id, int stage) const;
    std::vector<AchievementAwardType> GetGivenPresentTypes(int id) const;
    int GetGivenPresentsCount(int id) const;
    /// Stages that are reached and not yet claimed.
    int GetPendingAwardsCount(int id) const {
        return GetAchievementStage(id) + 1 - GetGivenPresentsCount(id);
    }
    /// Of all achievements together.
    int GetHomeDecorationsGot() const;

    AchievementsData& Saved() const { return UserData->achievements; }

private:
    int GetStagesCount(int id) const { return int(Definitions->Get(id).StageValues.size()); }

    Dependency<AchievementsDataContainer> Definitions{this};
    Dependency<UserDataContainer> UserData{this};
};

} // namespace Tallow
