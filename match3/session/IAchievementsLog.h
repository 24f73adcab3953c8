#pragma once
#include "data/BoardTypes.h"
#include "data/BuildingType.h"
#include "engine/model/Records.h"
#include "platform/core/OrderedMap.h"

namespace Tallow {

/// A level has ended, won or not.
struct LevelCompleteAchievementData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    bool LevelIsDone = false;
    int LastLevelAttempt = 0; // 0 for a win at the first try
    int AttemptMoves = 0;     // that were left
    std::vector<QuillEngine::GoalData> GoalsData;
};

/// The player has given a level up.
struct FailLevelAchievementData {
    bool LevelIsDone = false;
    int LastLevelAttempt = 0;
};

// What a won level has counted.
struct RemovedColorsAchievementData {
    OrderedMap<SlotColor, int> RemovedColors;
};
struct RemovedSlotsAchievementData {
    OrderedMap<SlotType, int> RemovedSlots;
};
struct RemovedCellsAchievementData {
    OrderedMap<CellType, int> RemovedCells;
};
struct UsedBonusesAchievementData {
    OrderedMap<BonusType, int> UsedBonuses;
};
struct CreatedCombinationsAchievementData {
    OrderedMap<QuillEngine::SlotCombinations, int> CreatedCombinations;
};

/// What the achievements hear of a level. This one counts nothing.
class IAchievementsLog {
public:
    virtual ~IAchievementsLog() = default;

    virtual void LogLevelCompleteGameAchievement(const LevelCompleteAchievementData&) {}
    virtual void LogFailLevelAchievement(const FailLevelAchievementData&) {}
    virtual void LogRemovedColorsAchievement(const RemovedColorsAchievementData&) {}
    virtual void LogRemovedSlotsAchievement(const RemovedSlotsAchievementData&) {}
    virtual void LogRemovedCellsAchievement(const RemovedCellsAchievementData&) {}
    virtual void LogUsedBonusesAchievement(const UsedBonusesAchievementData&) {}
    virtual void LogCreatedCombinationAchievement(const CreatedCombinationsAchievementData&) {}
};

} // namespace Tallow
