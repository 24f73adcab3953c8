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
    MovesSpent = MovesSpent || movesLeft != AllMoves;
}

void LevelStatsProvider::OnAddMove(int count) {
    AllMoves += count;
    AttemptMoves += count;
}

void LevelStatsProvider::OnLevelFinished() {
    auto tell = [this]<class Record>(void (IAchievementsLog::*log)(const Record&), const auto& counts) {
        for (const auto& [kind, count] : counts) {
            std::remove_cvref_t<decltype(counts)> single;
            single[kind] = count;
            ((*Achievements).*log)(Record{single});
        }
    };
    tell(&IAchievementsLog::LogRemovedColorsAchievement, RemovedSlotsByColor);
    tell(&IAchievementsLog::LogRemovedSlotsAchievement, RemovedSlots);
    tell(&IAchievementsLog::LogRemovedCellsAchievement, RemovedCells);
    tell(&IAchievementsLog::LogUsedBonusesAchievement, UsedBonuses);
    tell(&IAchievementsLog::LogCreatedCombinationAchievement, Combinations);
}

} // namespace Tallow
