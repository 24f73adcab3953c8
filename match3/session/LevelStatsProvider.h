#pragma once
#include "engine/model/Enumerations.h"
#include "platform/core/OrderedMap.h"

namespace Tallow {

/// Counts what happens in one level.
class LevelStatsProvider {
public:
    OrderedMap<QuillEngine::SlotColor, int> RemovedSlotsByColor;
    OrderedMap<QuillEngine::SlotType, int> RemovedSlots;
    /// Water that comes back is taken off, also below 0.
    OrderedMap<QuillEngine::CellType, int> RemovedCells;
    OrderedMap<QuillEngine::BonusType, int> UsedBonuses;
    OrderedMap<QuillEngine::SlotCombinations, int> Combinations;
    OrderedMap<QuillEngine::SlotType, int> SettedBoosters;
    int RemovedHoney = 0, RosesCollected = 0;
    /// The moves left, as last reported.
    int AttemptMoves = 0;
    bool MovesSpent = false;

    void OnColoredSlotRemoved(QuillEngine::SlotColor color) { ++RemovedSlotsByColor[color]; }
    void OnSlotRemoved(QuillEngine::SlotType type) { ++RemovedSlots[type]; }
    void OnCellCollected(QuillEngine::CellType type) { ++RemovedCells[type]; }
    void OnCellCreated(QuillEngine::CellType type) {
        if (type == QuillEngine::CellType::Water) --RemovedCells[type];
    }
    void OnUsedBonus(QuillEngine::BonusType type) { ++UsedBonuses[type]; }
    void OnCreateCombination(QuillEngine::SlotCombinations combination) { ++Combinations[combination]; }
    void OnPutBooster(QuillEngine::SlotType type) { ++SettedBoosters[type]; }
    void OnHoneyCollected() { ++RemovedHoney; }
    void OnRosesCollected() { ++RosesCollected; }
    void OnMove(int movesLeft) { AttemptMoves = movesLeft; }
};

} // namespace Tallow
