/*
 * Picks up to three targets, then lets the bees land one after another. Wishes ranks what the two
 * extra bees look for, and GetTargets draws by chance within a rank before it goes on to the next.
 * Land decides whether a bee hits the chip, the cell or both, and changes the board at once;
 * BonusPath collects the triggers that tie each hit to its bee. All targets are chosen before the
 * first bee lands, so a later one may find its place already changed.
 */
#include "engine/rules/Cells.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/bonuses/Bonus.h"
#include "engine/rules/obstacles/Flowerbeds.h"
#include "engine/rules/obstacles/ObstacleRules.h"

/// The beehive sends a bee to the chosen wax or flowerbed, and two more to where they are needed most.
namespace Tallow::QuillEngine {

namespace {

std::vector<Index2D> HighlightBeehive(const Services& services) {
    std::vector<Index2D> places;
    for (auto* cell : services.cells) {
        bool isWanted =
            HasChildWithType(*cell, CellType::Wax) || HasChildWithType(*cell, CellType::Flowerbed);
        auto* snail = FindLayer(*cell, CellType::Snail);
        // A snail shuts the place only while its layer is 1.
        bool isShut = HasLiana(*cell, LianaTypes::Close) || (snail && snail->layer() == 1);
        if (isWanted && !isShut) places.push_back(cell->position());
    }
    return places;
}

/// What a bee looks for. The first kinds look at highlighted cells only.
struct Wish {
    bool highlighted;
    bool (*fits)(const CellEntity& cell, const SlotEntity* chip);
};
bool HasHoney(const CellEntity& cell) { return HasChildWithType(cell, CellType::Honey); }
bool HasWax(const CellEntity& cell) { return HasChildWithType(cell, CellType::Wax); }
// Covers the waxed cells that the wish before it passes over: those where the actions are locked
// or the chip itself can be selected.
bool IsHard(const CellEntity& cell, const SlotEntity* chip) {
    return HasLockedForActions(cell) || IsAvailableForBeehiveSelect(chip);
}
bool IsPlain(const SlotEntity* chip) { return chip && chip->hasDestructable() && !chip->isSpecial(); }

/// The most wanted first.
constexpr Wish Wishes[] = {
    {true,
     [](auto& cell, auto* chip) {
         return HasHoney(cell) && HasTopChildWithType(cell, CellType::Wax) &&
                !IsAvailableForBeehiveSelect(chip);
     }},
    {true, [](auto& cell, auto* chip) { return HasHoney(cell) && HasWax(cell) && IsHard(cell, chip); }},
    {true,
     [](auto& cell, auto* chip) {
         return !HasHoney(cell) && HasTopChildWithType(cell, CellType::Wax) &&
                !IsAvailableForBeehiveSelect(chip);
     }},
    {true, [](auto& cell, auto* chip) { return !HasHoney(cell) && HasWax(cell) && IsHard(cell, chip); }},
    {false,
     [](auto& cell, auto*) {
         return cell.hasChildCell() &&
                (IsDestructable(cell) || HasTopChildWithType(cell, CellType::Flowerbed));
     }},
    {false, [](auto&, auto* chip) { return IsPlain(chip) && (chip->isObstacle() || chip->hasIce()); }},
    {false, [](auto&, auto* chip) { return IsPlain(chip); }},
    {false, [](auto&, auto* chip) { return chip && chip->hasDestructable() && chip->isSpecial(); }},
};

/// The chosen place and two others.
std::vector<Index2D> GetTargets(Services& services, const std::vector<Index2D>& highlighted,
                                Index2D selectedIndex) {
    // The selected place counts as one of the three. If the first wish offers one place, the
    // second none and the third five, the bees get the selected place, that one and one of the
    // five.
    constexpr size_t BeeCount = 3;
    std::vector<Index2D> targets{selectedIndex};
    for (auto& [onlyHighlighted, fits] : Wishes) {
        std::vector<Index2D> places;
        for (auto* cell : services.cells) {
            Index2D index = cell->position();
            // Only the selected place is ruled out for good. Another one can fit a later wish too
            // and be drawn again; Land allows for that.
            if (index == selectedIndex || !fits(*cell, services.Slot(index))) continue;
            if (!onlyHighlighted || std::ranges::count(highlighted, index) > 0) places.push_back(index);
        }
        // Fewer than three targets remain if all wishes run dry. A drawn place is erased so that
        // the same wish can't give it twice.
        while (targets.size() < BeeCount && !places.empty()) {
            auto drawn = places.begin() + services.random.Seeded.Next(int(places.size()));
            targets.push_back(*drawn);
            places.erase(drawn);
        }
    }
    return targets;
}

/// A bee on a chip: unless that shields its cell, the cell is hit too.
void StingSlot(Services& services, BonusPath& path, SlotEntity& chip) {
    if (chip.isSpecial()) {
        path.SetOff(chip);
        return;
    }
    // HitSlot has already queued the command, but shares it, so the cells added below are still
    // shown with the chip.
    auto command = path.HitSlot(chip);
    if (chip.isObstacle()) return;
    command->AddCells(
        ProcessRemovedInteractionCellIndexes(services, {chip.position()}, RemoveTriggerType::Bonus).Direct);
}

/// A bee on a cell, and on the plain chip that may be in its way. A flowerbed is full at once.
void StingCell(Services& services, BonusPath& path, CellEntity& cell, SlotEntity* chip) {
    auto command = Make<DestroyItemsCommand>();
    // Null means that only the cell is hit: the chip is missing, stays as it is or is already
    // gone.
    if (chip) {
        command->AddSlot(ToRemoveIndex(*chip));
        RemoveSlotsInIndexes(services, command->SlotIndexes);
    }
    command->AddCells(ProcessRemovedCellIndexes(services, {cell.position()}, RemoveTriggerType::Bonus));
    if (HasTopChildWithType(cell, CellType::Flowerbed)) {
        GrowFlowerbed(*cell.childCell(), FlowerbedStepCount);
        cell.childCell()->SetInteraction(false); // else the next match anywhere would count this hit again
    }
    path.Add(cell.position(), std::move(command));
}

// Tries the cases in order. Without a chip, under a lock or with a bare egg the cell alone is hit.
// Under wax or liana the cell is hit along with a chip that can't be selected; otherwise the chip
// takes the hit. If an earlier bee destroyed the chip and no cover is left, this bee does nothing
// and gets no trigger.
void Land(Services& services, BonusPath& path, Index2D index) {
    auto& cell = *services.Cell(index);
    auto* chip = services.Slot(index);
    if (!chip || HasLockedForActions(cell)) return StingCell(services, path, cell, nullptr);

    if (IsBareEgg(*chip)) return StingCell(services, path, cell, nullptr);
    if (chip->isDestroyed()) chip = nullptr; // another bee was here before
    bool isCovered = HasTopChildWithType(cell, CellType::Wax) || HasTopChildWithType(cell, CellType::Liana);
    if (isCovered && !IsAvailableForBeehiveSelect(chip))
        StingCell(services, path, cell, chip);
    else if (chip)
        StingSlot(services, path, *chip);
}

void ApplyBeehive(Services& services, const std::vector<Index2D>& indexes, Index2D selectedIndex) {
    BonusPath path(services);
    for (Index2D index : GetTargets(services, indexes, selectedIndex)) Land(services, path, index);
    // The triggers are moved out, so this has to wait until the last bee has landed.
    services.commands.Enqueue(Make<BeeDestroyCommand>(std::move(path.Triggers)));
}

} // namespace

const HighlightedBonus BeehiveBonus{HighlightBeehive, ApplyBeehive};

} // namespace Tallow::QuillEngine
