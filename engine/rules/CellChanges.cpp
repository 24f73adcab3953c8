/*
 * Turns marks left on layers and on the game entity into commands for the field. The evade and
 * release rules clear their flags as they handle them, and the honey rule empties its waiting
 * list. Released chips are either marked as stopped, which brings them to the search for new
 * matches, or sent falling.
 */
#include "engine/rules/CellChanges.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Removal.h"

namespace Tallow::QuillEngine {

void EvadeCellsSystem::Execute(const std::vector<CellEntity*>& layers) {
    std::vector<Index2D> indexes;
    for (auto* layer : layers) {
        indexes.push_back(layer->position());
        layer->SetEvadeFromDestroy(false);
    }
    _services.commands.Enqueue(Make<EvadeDestroyCommand>(std::move(indexes)));
}

namespace {
/// The layer at the place that goes when these types have gone above it, or none.
CellEntity* GetNextOfChain(const Services& services, Index2D index, const std::vector<CellType>& gone) {
    auto isGone = [&](CellType type) { return std::ranges::count(gone, type) > 0; };
    // Every type in the layer's list must be gone: a layer that names two types stays while only
    // one of them has been removed.
    for (auto* layer : services.contexts.cell.GetEntitiesWithPosition(index))
        if (!layer->isDestroyed() && layer->hasRemoveByUpper() &&
            std::ranges::all_of(layer->removeByUpper(), isGone))
            return layer;
    return nullptr;
}
} // namespace

// Follows the chain down one place. If A is gone, a layer listing A goes next; its type B joins
// the list, and a layer listing both A and B can then follow.
void ChainRemoveCellSystem::Execute(const std::vector<CellEntity*>& layers) {
    for (auto* layer : layers) {
        Index2D index = layer->position();
        std::vector<CellType> gone{layer->cellType()};
        while (auto* next = GetNextOfChain(_services, index, gone)) {
            // The type is read before the removal, after which the layer may no longer be usable.
            CellType type = next->cellType();
            auto removed = ProcessRemovedCellIndexes(_services, {index}, RemoveTriggerType::Cross);
            // Without this exit a layer that wasn't removed would be found again and the loop
            // would not end.
            if (removed.empty()) break;
            auto command = Make<DestroyItemsCommand>();
            command->AddCells(removed);
            _services.commands.Enqueue(std::move(command));
            gone.push_back(type);
        }
    }
}

void CellReleaseSystem::Execute(const std::vector<CellEntity*>& cells) {
    auto& game = _services.contexts.game;
    // The greatest row with a freed movable chip, or -1 for none. Chips freed in rows 3 and 6 lead
    // to a single fall from row 6.
    int bottom = -1;
    for (auto* cell : cells) {
        Index2D index = cell->position();
        if (auto* chip = _services.Slot(index)) {
            chip->SetRelease(true);
            if (chip->isMovable()) {
                bottom = std::max(bottom, index.y);
                // A chip that can't move is marked as stopped. One that can takes over a trigger
                // set for this place in the current cycle, if there is one, and so waits for it.
                if (IsLockedForActions(*cell, ActionType::Moving) || !CanMove(_services, index))
                    chip->SetStopped(true);
                else if (auto trigger = _services.commands.TryGetTrigger(index, game.gameCycle());
                         !trigger.empty())
                    chip->ReplaceByTrigger(_services.triggers.Next(trigger));
            }
        }
        cell->SetRelease(false);
    }
    if (bottom >= 0 && !game.isFilling()) SetFalling(_services, bottom);
}

void RemoveHoneySystem::CollectWaiting(Services& services) {
    auto& game = services.contexts.game;
    if (!game.hasHoneyToRemove() || game.honeyToRemove().empty()) return;
    auto waiting = std::move(game.honeyToRemove());
    // A moved-from list has no guaranteed content, so it is cleared to make a second call return
    // early.
    game.honeyToRemove().clear();
    for (size_t i = 0; i < waiting.size(); ++i) services.events.OnHoneyCollected.Raise();

    // Honey joined to a pending removal leaves the list; only the rest is grouped into commands
    // below.
    std::erase_if(waiting,
                  [&](auto& entry) { return PlayAfterRemoval(services, entry.first, entry.second); });
    std::vector<TriggeredCommandPtr> triggered, others;
    for (auto& [waxIndex, honey] : waiting)
        (honey->TriggeredId.empty() ? others : triggered).push_back(honey);
    if (!triggered.empty())
        services.commands.AddById(Make<ParallelCommand>(triggered, triggered.front()->TriggeredId),
                                  game.gameCycle(), false);
    if (!others.empty()) services.commands.Enqueue(Make<ParallelCommand>(others));
}

bool RemoveHoneySystem::PlayAfterRemoval(Services& services, int waxIndex, const TriggeredCommandPtr& honey) {
    auto& board = *services.contexts.game.gameBoardEntity();
    if (!board.hasMovingCommands()) return false;
    for (auto& [triggerId, commands] : board.movingCommands().triggeredData)
        for (auto& [id, command] : commands)
            if (command->HasCreationIndex(waxIndex)) {
                // The command is a reference into the stored data, so the removal is replaced in
                // place by a series that plays it first and the honey after it.
                command = Make<SerialCommand>(std::initializer_list<FieldCommandPtr>{command, honey});
                return true;
            }
    return false;
}

} // namespace Tallow::QuillEngine
