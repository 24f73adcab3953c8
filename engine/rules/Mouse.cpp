/*
 * Takes a mouse apart down its column, and lets a chip that stops on top of one do the same.
 * Between two OnMove events _cleared gathers the places where something was collected. When chips
 * stop, Execute finds the uppermost top part in each column and has Crushes judge the chip
 * standing right above it. A chip that passes sets off RemoveMouse and the fall begins anew.
 */
#include "engine/rules/Mouse.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Moves.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"

namespace Tallow::QuillEngine {

// Serves both as the number of cleared places, counted upwards from the chip's own, and as the
// number of straight steps that must end its path.
static constexpr int CrushHeight = 3;

// First walks down and gathers the places, then takes one layer, the topmost, from each of them.
// The walk ends at the board's edge, at a cell without layers, or at a layer that is no further
// part of this mouse.
std::vector<RemovedIndex> RemoveMouse(Services& services, CellEntity& top, RemoveTriggerType trigger) {
    std::vector<Index2D> places;
    for (CellEntity* layer = &top; layer;) {
        layer->ReplaceDestructable(RemoveTriggerType::All);
        places.push_back(layer->position());
        auto* below = services.Cell(Move(layer->position(), Direction::Bottom));
        layer = below ? Below(*below) : nullptr;
        // The next mouse may begin right beneath.
        if (layer && (!layer->hasMouse() || HasAll(layer->mouse(), MouseTypes::Top))) layer = nullptr;
    }
    return ProcessRemovedCellIndexes(services, places, trigger);
}

// SpendMove raises OnMove as a move begins, so the places count for that move and its cascades. A
// hit on ice raises OnSlotCollected too and clears its place as well.
GravitySystem::GravitySystem(Services& services)
    : Rule(services, services.contexts.slot, {Added(SlotMatcher::Stopped)}),
      _onSlotCollected(services.events.OnSlotCollected.Subscribe(
          [this](SlotType, Index2D index) { _cleared.Add(index); })),
      _onMove(services.events.OnMove.Subscribe([this](int) { _cleared = {}; })) {}

void GravitySystem::Execute(const std::vector<SlotEntity*>&) {
    if (_mice.IsEmpty()) return;
    std::map<int, CellEntity*> highest; // by column
    for (auto* layer : _mice) {
        if (layer->isDestroyed() || !HasAll(layer->mouse(), MouseTypes::Top)) continue;
        // A new column starts with null; after that the smaller y, which is higher up, wins.
        auto& mouse = highest[layer->position().x];
        if (!mouse || layer->position().y < mouse->position().y) mouse = layer;
    }
    for (auto [column, mouse] : highest) {
        auto* chip = _services.Slot(Move(mouse->position(), Direction::Top));
        if (chip && Crushes(*chip)) Crush(*mouse, *chip);
    }
}

bool GravitySystem::Crushes(SlotEntity& chip) const {
    if (!chip.isStopped() || !chip.isMoveOnLast() || !chip.hasMoving() ||
        _crushers.contains(chip.creationIndex()))
        return false;
    Index2D at = chip.position();
    auto& move = *chip.moving();
    if (move.TargetIndex() != at) return false;
    // For a chip at (4,5) the places (4,5), (4,4) and (4,3) must have been cleared.
    for (int i = 0; i < CrushHeight; ++i)
        if (!_cleared.Contains(Move(at, Direction::Top, i))) return false;

    // A special chip made by a combination in this column needs no long path, unless the
    // combination was horizontal.
    bool bornHere = chip.isSpecial() && chip.hasCombinationType() && move.SlotIndex.x == at.x &&
                    chip.combinationType() != MatchDisposition::Horizontal;
    if (bornHere) return true;
    auto& path = move.IntermediateIndexes;
    // The size is tested first, so that end minus three stays within the path. For column 4, steps
    // in columns 2, 4, 4, 4 pass and 4, 4, 2, 4 do not.
    return path.size() >= CrushHeight &&
           std::all_of(path.end() - CrushHeight, path.end(), [=](Index2D step) { return step.x == at.x; });
}

void GravitySystem::Crush(CellEntity& mouse, SlotEntity& chip) {
    auto& game = _services.contexts.game;
    Index2D place = mouse.position();
    auto triggerId = CreateTrigger(_services);
    AddDestroyTriggerByPath(chip, triggerId);
    chip.SetStopped(false);
    // Nothing takes the index out again, so a chip crushes at most once.
    _crushers.insert(chip.creationIndex());

    auto command = Make<DestroyItemsCommand>(RemoveSourceData{RemoveSources::Mouse, place});
    command->AddCells(RemoveMouse(_services, mouse, RemoveTriggerType::Match));
    // The chip fires this id on its path, and the command waits under the same id, so the mouse is
    // seen to go when the chip arrives.
    command->SetTriggerId(triggerId);
    _services.commands.AddById(std::move(command), game.gameCycle(), false);

    // The fall may just have ended: it goes on, or nothing would refill the column.
    SetFalling(_services, _services.Rows());
}

} // namespace Tallow::QuillEngine
