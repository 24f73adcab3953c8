/*
 * Turns destruction into what comes next: holes left by chips set the board falling, and destroyed
 * bubbles add their additionalData to the moves of the game.
 */
#include "engine/rules/Destroyed.h"

#include "engine/rules/Falling.h"
#include "engine/rules/MoveCount.h"

namespace Tallow::QuillEngine {

void FallingPrepareSystem::Execute(const std::vector<SlotEntity*>& destroyed) {
    int bottom = -1;
    for (auto* chip : destroyed)
        if (chip->hasPosition()) bottom = std::max(bottom, chip->position().y);
    if (bottom >= 0) {
        auto& board = *_services.contexts.game.gameBoardEntity();
        // The row-wide SetFalling below reaches no further down than bottom, so a chip freed in a
        // lower row is set falling by itself. With portals that call takes in the whole board
        // anyway.
        if (board.hasRemovedCells() && _services.portals.IsEmpty()) {
            auto& removed = board.removedCells();
            for (auto* layers : {&removed.Direct, &removed.Around})
                for (auto& layer : *layers)
                    if (auto* chip = _services.Slot(layer.Index); chip && layer.Index.y > bottom)
                        SetFalling(_services, *chip);
        }
        return SetFalling(_services, bottom);
    }
    StartFilling(_services);
}

void AdditionalSlotDataProcessSystem::Execute(const std::vector<SlotEntity*>& bubbles) {
    auto& game = _services.contexts.game;
    if (game.gameBoardEntity()->hasFinalBlast()) return;
    for (auto* bubble : bubbles) {
        int moves = bubble->additionalData();
        game.ReplaceMoves(game.moves() + moves);
        _services.events.OnAddMove.Raise(moves);
        ProcessBonusMoves(_services, moves);
    }
}

} // namespace Tallow::QuillEngine
