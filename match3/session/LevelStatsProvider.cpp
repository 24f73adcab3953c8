/*
 * Keeps the running tallies of one level and passes them on to the achievements. Reports of
 * removals, bonuses and moves change the counters; OnLevelFinished then sends the difference since
 * its last call and remembers in _told what was sent.
 */
#include "match3/session/LevelStatsProvider.h"

#include "framework/core/ServerTime.h"

namespace Tallow {

void LevelStatsProvider::OnSlotRemoved(SlotType type, int move) {
    ++RemovedSlots[type];
    if (type == SlotType::Nut) AddObstacle(EnumName(type), move);
}

void LevelStatsProvider::OnCellCollected(CellType type, int move) {
    ++RemovedCells[type];
    if (type == CellType::Rope || type == CellType::Grass || type == CellType::Ground)
        AddObstacle(EnumName(type), move);
}

void LevelStatsProvider::AddObstacle(const std::string& type, int move) {
    auto& ofMove = ObstaclesByMove[move];
    auto known = std::ranges::find(ofMove, type, &RemovedObstacleData::ObstacleType);
    // A new entry already starts with a Count of 1, so only a repeat within the same move is
    // counted up.
    if (known == ofMove.end())
        ofMove.push_back({type});
    else
        ++known->Count;
}

void LevelStatsProvider::OnCellCreated(CellType type) {
    if (type == CellType::Water) --RemovedCells[type];
}

void LevelStatsProvider::OnMove(int movesLeft) {
    if (AllMoves == 0) {
        AllMoves = movesLeft;
        StartLevelTime = ServerTime::ToUnixTimeSeconds();
    }
    AttemptMoves = movesLeft;
    // Once true it stays true: with 25 moves in all, a report of 24 sets it.
    MovesSpent = MovesSpent || movesLeft != AllMoves;
}

// Raising both keeps CurrentStep as it was: 25 and 20 plus 5 give 30 and 25, which is still step
// 5.
void LevelStatsProvider::OnAddMove(int count) {
    AllMoves += count;
    AttemptMoves += count;
}

void LevelStatsProvider::OnLevelFinished() {
    const auto tell = [this]<class Record>(void (IAchievementsLog::*log)(const Record&), const auto& counts,
                                           auto& told) {
        for (const auto& [kind, count] : counts) {
            // A count of 7 is sent as 7; if it is 9 at the next call, 2 are sent. Only 0 is
            // skipped, so water that came back can give a negative number.
            const int fresh = count - std::exchange(told[kind], count);
            if (fresh == 0) continue;
            std::remove_cvref_t<decltype(counts)> single;
            single[kind] = fresh;
            ((*Achievements).*log)(Record{single});
        }
    };
    tell(&IAchievementsLog::LogRemovedColorsAchievement, RemovedSlotsByColor, _told.Colors);
    tell(&IAchievementsLog::LogRemovedSlotsAchievement, RemovedSlots, _told.Slots);
    tell(&IAchievementsLog::LogRemovedCellsAchievement, RemovedCells, _told.Cells);
    tell(&IAchievementsLog::LogUsedBonusesAchievement, UsedBonuses, _told.Bonuses);
    tell(&IAchievementsLog::LogCreatedCombinationAchievement, Combinations, _told.Combinations);
}

} // namespace Tallow
