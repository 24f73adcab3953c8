/*
 * Counts a move down and reports it, and shifts what is due when moves are added.
 */
#include "engine/rules/MoveCount.h"

namespace Tallow::QuillEngine {

void SpendMove(Services& services) {
    auto& game = services.contexts.game;
    ++services.spentMoves;
    game.SetMoveEnd(false);
    game.ReplaceMoves(game.moves() - 1);
    // Raised last, so that listeners find the new count in place.
    services.events.OnMove.Raise(game.moves());
}

// With 10 moves left and something due at 7, five more moves make it 15 and 12.
void ProcessBonusMoves(Services& services, int count) {
    for (auto* cell : services.contexts.cell.GetGroup(CellMatcher::GenerateCell).GetEntities()) {
        auto due = cell->generateCell();
        due.Move += count;
        cell->ReplaceGenerateCell(due);
    }
    for (auto* drop : services.contexts.game.GetGroup(GameMatcher::DropItemOnMove).GetEntities())
        drop->ReplaceDropItemOnMove(drop->dropItemOnMove() + count);
}

} // namespace Tallow::QuillEngine
