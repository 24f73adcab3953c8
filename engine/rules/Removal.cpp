/*
 * Destroys cell layers and chips one hit at a time and reports what was collected. For cells, the
 * top layer of each place is tested against the trigger; removed layers raise events, may release
 * the chip they held, and are added up on the board by UpdateRemovedCells. A removal by
 * interaction deals with the places themselves first, then with their neighbours, and last notes
 * it on the obstacles it set off. For chips, each hit goes to the ice, then to an inner layer,
 * then to the chip itself.
 */
#include "engine/rules/Removal.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Slots.h"

namespace Tallow::QuillEngine {

namespace {
/// Whether the collected layer counts for the cell goals.
bool IsForGoals(const CellEntity& layer, RemoveSource source) {
    // Three conditions must hold together: the layer is not excluded, one that asks for a direct
    // hit got it, and one that counts only at the last has reached layer 1.
    return !layer.isNotForGoals() && (!layer.isGoalDirectly() || source == RemoveSource::Directly) &&
           (!layer.isLastCollectOnly() || layer.layer() == 1);
}

/// The top layer, taken out of the stack, or none.
CellEntity* DestroyLastChild(CellEntity& cell, RemoveTriggerType trigger) {
    CellEntity* top = Below(cell);
    if (!top) return nullptr;
    if (HasTriggerType(*top, trigger)) {
        top->SetDestroyed(true);
        return &TakeChild(cell);
    }
    // The layer withstands the trigger and stays in the stack; it is merely marked as having been
    // hit.
    if (top->hasDestructable()) top->SetEvadeFromDestroy(true);
    if (top->isActivateByInteraction()) top->SetInteraction(true);
    return nullptr;
}
} // namespace

bool FireOnRemoveCells(Services& services, CellEntity& cell, RemoveSource source, RemoveTriggerType trigger) {
    // Taken before the layer goes, since release depends on the change from held to free.
    bool wasLocked = HasLockedForActions(cell), wasDisabled = IsSlotDisabled(cell);
    CellEntity* layer = DestroyLastChild(cell, trigger);
    if (!layer) return false;
    CellType type = layer->cellType();
    if (IsForGoals(*layer, source)) services.events.OnCellCollected.Raise(type);
    services.events.OnCellRemoved.Raise({type, layer->position(), source});
    // The last layer of straw still holds its chip, but lets it complete a line.
    if ((wasLocked && !HasLockedForActions(cell)) || (wasDisabled && !IsSlotDisabled(cell)))
        services.Cell(cell.position())->SetRelease(true);
    return true;
}

// Ends at the first layer that withstands the trigger, with those above it gone; the result is the
// number removed.
int DestroyAllChildren(Services& services, CellEntity& cell, RemoveTriggerType trigger) {
    int count = 0;
    while (cell.hasChildCell() && FireOnRemoveCells(services, cell, RemoveSource::Directly, trigger)) ++count;
    return count;
}

namespace {
void RemoveTopLayer(Services& services, Index2D index, RemoveTriggerType trigger,
                    std::vector<RemovedIndex>& removed) {
    auto* cell = services.Cell(index);
    if (!cell || !cell->hasChildCell()) return;
    // Noted first, because after the removal the child is the next layer or none.
    RemovedIndex layer{index, cell->childCell()->creationIndex()};
    if (FireOnRemoveCells(services, *cell, RemoveSource::Directly, trigger)) removed.push_back(layer);
}

/// Whether nothing at the place shields its cell.
bool SlotIsDestroyed(const Services& services, Index2D index) {
    auto* chip = services.Slot(index);
    if (!chip) return true;
    auto* cell = services.Cell(index);
    if (!cell || IsSlotDisabled(*cell) || HasLockedForActions(*cell)) return true;
    for (auto* here : services.contexts.slot.GetEntitiesWithPosition(index))
        if (here->isDestroyed()) return true;
    return IsRainbow(chip);
}

/// Damages a layer from one side; what lies beneath an open liana can be hit through it.
bool RemoveFromAround(Services& services, CellEntity& cell, Direction side, RemoveTriggerType trigger,
                      std::vector<RemovedIndex>& removed) {
    // The side is seen from the layer, so callers pass the reverse of the direction in which they
    // stepped. The layer's place and index are noted before it is removed.
    const CellEntity& surface = Surface(cell);
    if (!surface.hasDestroyFromAroundMatches() || !HasAll(surface.destroyFromAroundMatches(), ToSide(side)))
        return false;
    RemovedIndex layer = {surface.position(), surface.creationIndex()};
    if (!FireOnRemoveCells(services, cell, RemoveSource::Around, trigger)) return false;
    removed.push_back(layer);
    return true;
}

// Both layers must agree: the upper lets hits through, and the lower lists the upper's type.
bool IsRemovedByUpper(const CellEntity& top) {
    if (!top.isRemoveBelow() || !top.hasChildCell() || !top.childCell()->hasRemoveByUpper()) return false;
    return std::ranges::count(top.childCell()->removeByUpper(), top.cellType()) > 0;
}

/// Damages the layers next to removed chips, each place once.
std::vector<RemovedIndex> RemoveCellsAround(Services& services, const std::vector<RemovedIndex>& chips,
                                            const std::vector<RemovedIndex>& direct,
                                            RemoveTriggerType trigger) {
    std::vector<RemovedIndex> removed;
    IndexSet done;
    // Places of the chips and of directly hit layers are closed from the start, so one removal
    // does not take two layers there.
    for (auto& chip : chips) done.Add(chip.Index);
    for (auto& layer : direct) done.Add(layer.Index);
    for (auto side : {Direction::Top, Direction::Bottom, Direction::Right, Direction::Left}) {
        for (auto& chip : chips) {
            Index2D index = Move(chip.Index, side);
            auto* cell = services.Cell(index);
            if (!cell || !cell->hasChildCell() || done.Contains(index)) continue;
            CellEntity& top = *cell->childCell();
            if (RemoveFromAround(services, *cell, Reflect(side), trigger, removed) ||
                (IsRemovedByUpper(top) && RemoveFromAround(services, top, Reflect(side), trigger, removed)))
                done.Add(index);
        }
    }
    return removed;
}

/// Has every obstacle that was set off remember by which removal.
void CountInteractions(Services& services) {
    auto& game = services.contexts.game;
    if (services.interactions.IsEmpty()) return;
    int count = game.matchCounter() + 1;
    std::string id = game.hasCurrentRemoveCellTrigger() ? game.currentRemoveCellTrigger() : "";
    // Without a current trigger the counter makes the id: after a count of 4 it is empty_5.
    if (id.empty()) id = "empty_" + std::to_string(count);
    for (auto* layer : services.interactions.GetEntities()) {
        if (!layer->hasByMatch()) layer->AddByMatch({});
        // An obstacle notes each id once, however many hits of one removal reach it.
        if (std::ranges::count(layer->byMatch(), id) == 0) layer->byMatch().push_back(id);
    }
    game.ReplaceMatchCounter(count);
}
} // namespace

std::vector<RemovedIndex> ProcessRemovedCellIndexes(Services& services, const std::vector<Index2D>& indexes,
                                                    RemoveTriggerType trigger) {
    std::vector<RemovedIndex> removed;
    // Each mention of a place costs it one layer, so a place listed twice can lose two.
    for (Index2D index : indexes) RemoveTopLayer(services, index, trigger, removed);
    UpdateRemovedCells(services, {removed, {}});
    return removed;
}

RemovedCellIndexes ProcessRemovedInteractionCellIndexes(Services& services,
                                                        const std::vector<Index2D>& indexes,
                                                        RemoveTriggerType trigger,
                                                        const std::vector<RemovedIndex>& chips) {
    RemovedCellIndexes removed;
    std::vector<Index2D> open;
    // Judged for all places before the first layer goes, because a removal can lift a lock and so
    // change the answer.
    for (Index2D index : indexes)
        if (SlotIsDestroyed(services, index)) open.push_back(index);
    for (Index2D index : open) RemoveTopLayer(services, index, trigger, removed.Direct);
    // Follows the direct removal, whose places are left out here.
    if (!chips.empty()) removed.Around = RemoveCellsAround(services, chips, removed.Direct, trigger);
    UpdateRemovedCells(services, removed);
    CountInteractions(services);
    return removed;
}

// Adds to what the board already holds from earlier removals; an empty result leaves the board
// untouched.
void UpdateRemovedCells(Services& services, const RemovedCellIndexes& removed) {
    if (!removed.IsNotEmpty()) return;
    auto& board = *services.contexts.game.gameBoardEntity();
    board.ReplaceRemovedCells(board.hasRemovedCells() ? board.removedCells() + removed : removed);
}

bool IsAvailableForRemoveAround(const Services& services, Index2D index) {
    auto* chip = services.Slot(index);
    // Ice and locks keep a chip from being hit from the side, even if its kind allows it.
    if (!chip || chip->isDestroyed() || chip->hasIce() || !IsDestroyFromAroundMatches(*chip)) return false;
    auto* cell = services.Cell(index);
    return cell && !HasLockedForActions(*cell);
}

std::vector<RemovedIndex> GetSlotsAround(const Services& services, const std::vector<RemovedIndex>& chips) {
    std::vector<RemovedIndex> around;
    // Unlike with cells, a place is closed at the first look, since whether a chip can be hit here
    // does not depend on the side.
    IndexSet seen;
    for (auto& chip : chips) seen.Add(chip.Index);
    // Side by side: the order of the hits is the order of the events.
    for (auto side : {Direction::Bottom, Direction::Top, Direction::Left, Direction::Right})
        for (auto& chip : chips)
            if (Index2D index = Move(chip.Index, side);
                seen.Add(index) && IsAvailableForRemoveAround(services, index))
                around.push_back(ToRemoveIndex(*services.Slot(index)));
    return around;
}

namespace {
/// Takes one layer of a chip, or the chip itself when it has no other.
void DestroyChild(SlotEntity& chip) {
    if (!chip.hasChildSlot()) return chip.SetDestroyed(true);
    SlotEntity& layer = *chip.childSlot();
    // The outermost inner layer goes and the one beneath takes its place: a chip with two of them
    // at layer 3 goes to 2, then to 1, and the third hit destroys it.
    layer.SetDestroyed(true);
    if (layer.hasChildSlot())
        chip.ReplaceChildSlot(layer.childSlot());
    else
        chip.RemoveChildSlot();
    chip.ReplaceLayer(chip.layer() - 1);
}

// Ice of 2 takes two hits, and each lowers the layer by one, fires that layer's trigger and is
// reported as collected ice. The chip beneath is not hit by either.
void DestroyIce(Services& services, SlotEntity& chip) {
    if (chip.ice() > 1)
        chip.ReplaceIce(chip.ice() - 1);
    else
        chip.RemoveIce();
    chip.ReplaceLayer(chip.layer() - 1);
    AddLayerTriggerByPath(chip, chip.layer());
    services.events.OnSlotCollected.Raise(SlotType::Ice, chip.position());
}

void HitSlot(Services& services, SlotEntity& chip) {
    if (chip.hasIce()) return DestroyIce(services, chip);
    bool byLayer = chip.hasGoalLayer();
    // Compared before the hit lowers the layer. With goal layer 2, a chip at layer 3 is not
    // reported by the first hit but by the second.
    bool collected = byLayer && chip.hasLayer() && chip.layer() == chip.goalLayer();
    if (collected) services.events.OnSlotCollected.Raise(chip.slotType(), chip.position());
    DestroyChild(chip);
    if (!chip.isDestroyed()) return AddLayerTriggerByPath(chip, chip.layer());
    // A chip with a goal layer has had its report there, so its end is not reported again. Its
    // colour is counted at the end in both cases.
    if (!byLayer) services.events.OnSlotCollected.Raise(chip.slotType(), chip.position());
    if (chip.isColored()) services.events.OnColorCollected.Raise(chip.slotColor());
}
} // namespace

void RemoveSlotsInIndexes(Services& services, const std::vector<RemovedIndex>& chips) {
    for (auto& removed : chips)
        if (auto* chip = FindSlot(services, removed); chip && !chip->isDestroyed()) HitSlot(services, *chip);
}

void RemoveWholeSlot(Services& services, SlotEntity& chip) {
    // Without it no basket could collect as many as are asked for.
    if (chip.hasDropDown()) services.events.OnDropItemCollected.Raise(chip.dropDown());
    while (!chip.isDestroyed()) HitSlot(services, chip);
}

} // namespace Tallow::QuillEngine
