/*
 * Adds level events to the log's lists, with cheats, bonuses and mixes filed by the moves left. In
 * an automatic log these methods add nothing.
 */
#include "engine/session/GameSessionLogger.h"

namespace Tallow::QuillEngine {

std::vector<Index2D> BonusData::Indexes() const {
    std::vector<Index2D> indexes;
    for (Coordinates id : Ids) indexes.push_back({id[0], id[1]});
    return indexes;
}

void GameSessionLogger::AddStartedColors(const std::vector<int>& colors) {
    for (int color : colors) Add(StartedColors, color);
}

void GameSessionLogger::AddCheat(int movesLeft, SlotType type, Index2D index) {
    if (!_automatic) Cheats[movesLeft].push_back({type, index.x, index.y});
}

void GameSessionLogger::AddBonusPurchase(SlotType type, Index2D index) {
    Add(Moves.empty() ? BonusesOnStart : BonusesPurchase, CheatData{type, index.x, index.y});
}

void GameSessionLogger::AddMixingData(int movesLeft,
                                      const std::vector<std::pair<Index2D, Index2D>>& positioning) {
    // Returning before the map is touched matters, since operator[] would create an empty entry
    // for this number of moves.
    if (_automatic) return;
    // Each mix gets its own list, so two mixes with the same number of moves left stay apart and
    // in order.
    auto& moves = MixingData[movesLeft].emplace_back();
    for (auto& [from, to] : positioning) moves.emplace_back(from, to);
}

void GameSessionLogger::AddBonus(int movesLeft, BonusType type, const std::vector<Index2D>& indexes,
                                 Index2D index) {
    if (_automatic) return;
    BonusData bonus{type, {}, index.x, index.y};
    for (Index2D target : indexes) bonus.Ids.push_back({target.x, target.y});
    Bonuses[movesLeft].push_back(std::move(bonus));
}

} // namespace Tallow::QuillEngine
