/*
 * Both tools share the highlighting and the blow; they differ only in how many places Strike
 * collects. Hit deals with one place and reports whether its chip is gone, and from these answers
 * Strike makes the list of places to be filled.
 */
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/bonuses/Bonus.h"
#include "engine/rules/obstacles/Flowerbeds.h"

/// The hammer hits one place, the sledgehammer also the eight around it.
namespace Tallow::QuillEngine {

namespace {

bool CanBeHit(const CellEntity& cell) {
    auto* top = Below(cell);
    if (!top) return false;
    // A flowerbed can be hit while it has steps left; a full one only if its layer answers to
    // bonuses anyway.
    bool canGrow = IsCellType(*top, CellType::Flowerbed) && top->additionalData() < FlowerbedStepCount;
    return canGrow || HasTriggerType(*top, RemoveTriggerType::Bonus);
}

std::vector<Index2D> HighlightHammer(const Services& services) {
    std::vector<Index2D> places;
    for (auto* cell : services.cells) {
        auto* chip = services.Slot(cell->position());
        bool isOpenChip = chip && chip->hasDestructable() && !IsLockedForActions(*cell, ActionType::Remove);
        if (isOpenChip || CanBeHit(*cell)) places.push_back(cell->position());
    }
    return places;
}

/// Hits a place; tells whether it is empty now.
bool Hit(Services& services, BonusPath& path, Index2D index) {
    auto* cell = services.Cell(index);
    if (!cell) return false;
    auto* chip = services.Slot(index);
    if (chip && !HasLockedForActions(*cell) && !IsBareEgg(*chip)) { // an egg's floor takes the blow
        if (chip->isSpecial()) {
            // No trigger is added here, and the place doesn't count as empty.
            chip->SetActivated(true); // its own rule follows
            return false;
        }
        auto command = path.HitSlot(*chip);
        // An obstacle shields the floor, and so does a chip that survives the blow.
        if (chip->isObstacle() || !chip->isDestroyed()) return false;
        command->AddCells(ProcessRemovedCellIndexes(services, {index}, RemoveTriggerType::Bonus));
        return true;
    }
    if (!HasTopChildWithType(*cell, CellType::Flowerbed)) {
        path.HitCell(index);
    } else if (auto& bed = *cell->childCell(); GrowFlowerbed(bed)) {
        path.Add(index, Make<FlowerbedStepCommand>(index, bed.additionalData()));
    }
    return false;
}

void Strike(Services& services, Index2D center, bool isSledge) {
    using enum Direction;
    std::vector<Index2D> places{center};
    // At a corner five of the nine places lie off the board; Hit turns them down for want of a
    // cell.
    if (isSledge)
        for (auto direction : {Bottom, BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight})
            places.push_back(Move(center, direction));
    BonusPath path(services);
    // The test does the striking: erase_if calls Hit once for each place and keeps those that are
    // empty now. It also fills the triggers, so it has to run before they are moved into the
    // command.
    std::erase_if(places, [&](Index2D index) { return !Hit(services, path, index); });
    services.commands.Enqueue(Make<HammerBonusCommand>(center, std::move(path.Triggers), isSledge));
    services.contexts.game.CreateEntity().AddFilled({std::move(places), {}, {}});
}

} // namespace

const HighlightedBonus HammerBonus{HighlightHammer, [](Services& services, const std::vector<Index2D>&,
                                                       Index2D index) { Strike(services, index, false); }};
const HighlightedBonus SledgehammerBonus{
    HighlightHammer,
    [](Services& services, const std::vector<Index2D>&, Index2D index) { Strike(services, index, true); }};

} // namespace Tallow::QuillEngine
