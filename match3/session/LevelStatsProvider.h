#pragma once
#include "framework/container/Dependency.h"
#include "match3/session/IAchievementsLog.h"

namespace Tallow {

/// Obstacles of one kind that one move has removed.
struct RemovedObstacleData {
    std::string ObstacleType;
    int Count = 1;
};

/// Counts what happens in one level. A `move` is the number of the moves made.
class LevelStatsProvider : public IDependent {
public:
    OrderedMap<SlotColor, int> RemovedSlotsByColor;
    OrderedMap<SlotType, int> RemovedSlots;
    /// Water that comes back is taken off, also below 0.
    OrderedMap<CellType, int> RemovedCells;
    OrderedMap<BonusType, int> UsedBonuses;
    OrderedMap<QuillEngine::SlotCombinations, int> Combinations;
    OrderedMap<SlotType, int> SettedBoosters;
    OrderedMap<int, std::vector<RemovedObstacleData>> ObstaclesByMove;
    int RemovedHoney = 0, RosesCollected = 0;
    /// The level's moves with all that were added, and those left as last reported.
    int AllMoves = 0, AttemptMoves = 0;
    /// When the engine first reported the moves: an int date.
    int StartLevelTime = 0;
    bool MovesSpent = false;
    /// A life was paid for this try; a win returns it.
    bool LifeSpent = false;
    /// The level is won and its last specials go off: chips, honey and roses no longer count.
    bool IsLevelFinished = false;

    void OnColoredSlotRemoved(SlotColor color) { ++RemovedSlotsByColor[color]; }
    void OnSlotRemoved(SlotType type, int move);
    void OnCellCollected(CellType type, int move);
    void OnCellCreated(CellType type);
    void OnUsedBonus(BonusType type) { ++UsedBonuses[type]; }
    void OnCreateCombination(QuillEngine::SlotCombinations combination) { ++Combinations[combination]; }
    void OnPutBooster(SlotType type) { ++SettedBoosters[type]; }
    void OnHoneyCollected() { ++RemovedHoney; }
    void OnRosesCollected() { ++RosesCollected; }
    /// The first report is the level's total.
    void OnMove(int movesLeft);
    /// Moves that a chip has brought.
    void OnAddMove(int count);
    /// Of a won level: tells the achievements what it has counted since it last did. The last specials still
    /// remove colours and cells.
    void OnLevelFinished();

    /// How many moves were made, less those that were bought.
    int CurrentStep() const { return AllMoves - AttemptMoves; }
    /// He has made a move or used a bonus; what an amulet clears at the start is no deed of his.
    bool IsUserActed() const { return MovesSpent || !UsedBonuses.empty(); }
    /// Boosters were brought along, and no move is made yet.
    bool IsPresetBoosters() const { return !SettedBoosters.empty() && !MovesSpent; }

private:
    void AddObstacle(const std::string& type, int move);

    struct {
        OrderedMap<SlotColor, int> Colors;
        OrderedMap<SlotType, int> Slots;
        OrderedMap<CellType, int> Cells;
        OrderedMap<BonusType, int> Bonuses;
        OrderedMap<QuillEngine::SlotCombinations, int> Combinations;
    } _told;
    Dependency<IAchievementsLog> Achievements{this};
};

} // namespace Tallow
