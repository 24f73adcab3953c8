#pragma once
#include "data/config/packs/AchievementsConfig.h"
#include "match3/session/IAchievementsLog.h"

#include <variant>

namespace Tallow {

/// The game has been started.
struct CheckSessionAchievementData {
    int PrevStartSessionTime = 0;
};
struct SpendMoneyAchievementData {
    int SpendedMoney = 0;
};
/// The player has picked up what a building made.
struct BuildBonusAchivementData {
    BuildingType Type = BuildingType::None;
    int Count = 0;
};

/// Anything that achievements hear of.
using ConditionalAchievementData =
    std::variant<LevelCompleteAchievementData, FailLevelAchievementData, RemovedColorsAchievementData,
                 RemovedSlotsAchievementData, RemovedCellsAchievementData, UsedBonusesAchievementData,
                 CreatedCombinationsAchievementData, CheckSessionAchievementData, SpendMoneyAchievementData,
                 BuildBonusAchivementData>;

/// Where an achievement stood before a record.
struct ConditionalAdditionalData {
    int CurrentStage = 0; // also 0 before anything was counted
    std::span<const int> Stages;
};

/// What one condition makes of one record.
struct ConditionalVerdict {
    bool Holds = false;
    /// Counts if all conditions of the achievement hold; none from one that only narrows the others.
    std::optional<int> Progress;
    /// Afterwards the progress is cleared, whether they hold or not.
    bool IsResetProgress = false;
};

/// None for a type of condition that this version doesn't know.
std::optional<ConditionalVerdict> JudgeConditional(const ConditionalData& config,
                                                   const ConditionalAdditionalData& standing,
                                                   const ConditionalAchievementData& record);

} // namespace Tallow
