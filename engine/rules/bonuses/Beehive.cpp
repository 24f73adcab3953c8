#include "engine/rules/Cells.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/bonuses/Bonus.h"
#include "engine/rules/obstacles/Obstacles.h"

/// The beehive sends a bee to the chosen wax or flowerbed, and two more to where they are needed most.
namespace Tallow::QuillEngine {

namespace {

std::vector<Index2D> Highlight(const Services& services) {
    std::vector<Index2D> places;
    for (auto* cell : services.cells) {
        bool isWanted =
            HasChildWithType(*cell, CellType::Wax) || HasChildWithType(*cell, CellType::Flowerbed);
        bool isShut = HasTopChildWithType(*cell, CellType::Snail) && !IsDestructable(*cell);
        if (isWanted && !isShut && !HasLiana(*cell, LianaTypes::Close)) places.push_back(cell->position());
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
    constexpr size_t BeeCount = 3;
    std::vector<Index2D> targets{selectedIndex};
    for (auto& [onlyHighlighted, fits] : Wishes) {
        std::vector<Index2D> places;
        for (auto* cell : services.cells) {
            Index2D index = cell->position();
            if (index == selectedIndex || !fits(*cell, services.Slot(index))) continue;
            if (!onlyHighlighted || std::ranges::count(highlighted, index) > 0) places.push_back(index);
        }
        for (; targets.size() < BeeCount && !places.empty();) {
            auto drawn = places.begin() + services.random.Seeded.Next(int(places.size()));
            targets.push_back(*drawn);
            places.erase(drawn);
        }
    }
    return targets;
}

void Land(Services& services, BonusPath& path, Index2D index) {
    auto& cell = *services.Cell(index);
    auto* chip = services.Slot(index);
    if (chip && HasLockedForActions(cell)) chip = nullptr;
    bool isCovered = HasTopChildWithType(cell, CellType::Wax) || HasTopChildWithType(cell, CellType::Liana);
    if (chip && (!isCovered || IsAvailableForBeehiveSelect(chip))) {
        if (chip->isDestroyed() || chip->slotType() == SlotType::Egg) return;
        if (chip->isSpecial()) {
            path.SetOff(*chip);
            return;
        }
        auto removed = std::vector{ToRemoveIndex(*chip)};
        auto command = path.HitSlot(*chip);
        if (!chip->isObstacle())
            command->AddCells(
                ProcessRemovedInteractionCellIndexes(services, {index}, RemoveTriggerType::Bonus).Direct);
        return;
    }
    auto command = Make<DestroyItemsCommand>();
    if (chip) {
        command->AddSlot(ToRemoveIndex(*chip));
        RemoveSlotsInIndexes(services, {ToRemoveIndex(*chip)});
    }
    command->AddCells(ProcessRemovedCellIndexes(services, {index}, RemoveTriggerType::Bonus));
    if (HasTopChildWithType(cell, CellType::Flowerbed)) GrowFlowerbed(*cell.childCell(), FlowerbedStepCount);
    path.Add(index, std::move(command));
}

void Apply(Services& services, const std::vector<Index2D>& indexes, Index2D selectedIndex) {
    BonusPath path(services);
    for (Index2D index : GetTargets(services, indexes, selectedIndex)) Land(services, path, index);
    services.commands.Enqueue(Make<BeeDestroyCommand>(std::move(path.Triggers)));
}

} // namespace

const HighlightedBonus BeehiveBonus{Highlight, Apply};

} // namespace Tallow::QuillEngine
