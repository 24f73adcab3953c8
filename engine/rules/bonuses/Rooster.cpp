/*
 * Offers whole columns that hold a target and something worth clearing, then works through the
 * selected column place by place. Each place has its cell or its chip hit, or is passed over, and
 * BonusPath notes the triggers in the order of the rooster's way.
 */
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Slots.h"
#include "engine/rules/bonuses/Bonus.h"

/// The rooster clears a column in which an egg or a basket waits, from the bottom up.
namespace Tallow::QuillEngine {

namespace {

/// The places of a column that the rooster can clear.
std::vector<Index2D> GetColumn(const Services& services, int x) {
    std::vector<Index2D> column;
    for (int y = 0; y < services.Rows(); ++y) {
        auto& cell = *services.Cell({x, y});
        if (IsDestructable(cell) || Surface(cell).hasConveyor()) column.push_back({x, y});
    }
    return column;
}

std::vector<Index2D> HighlightRooster(const Services& services) {
    std::vector<Index2D> targets, places;
    for (auto* chip : services.chips)
        if (chip->hasDropDown()) targets.push_back(chip->position());
    for (auto* cell : services.cells)
        if (cell->isBasket()) targets.push_back(cell->position());

    std::vector<int> columns;
    // Each column is listed once, even with several targets, or its places would be highlighted
    // twice.
    for (Index2D target : targets)
        if (std::ranges::count(columns, target.x) == 0) columns.push_back(target.x);
    for (int x : columns) {
        auto column = GetColumn(services, x);
        auto isTarget = [&](Index2D index) { return std::ranges::count(targets, index) > 0; };
        auto isEmpty = [&](Index2D index) { return IsEmpty(services, index); };
        // A column is left out if it has fewer than two places to clear, if they are all targets
        // themselves or if they are all empty.
        if (column.size() < 2 || std::ranges::all_of(column, isTarget) ||
            std::ranges::all_of(column, isEmpty))
            continue;
        places.insert(places.end(), column.begin(), column.end());
    }
    return places;
}

void ApplyRooster(Services& services, const std::vector<Index2D>& indexes, Index2D selectedIndex) {
    std::vector<Index2D> column;
    for (Index2D index : indexes)
        if (index.x == selectedIndex.x) column.push_back(index);
    // Rows count downwards, so the highest y comes first: (3, 7), then (3, 5), then (3, 2).
    std::ranges::sort(column, std::greater(), &Index2D::y);

    BonusPath path(services);
    IndexSet cleared;
    for (Index2D index : column) {
        // If a special chip at (3, 7) takes (3, 5) along, that place is skipped and (3, 2) is
        // next; otherwise it would be hit a second time.
        if (cleared.Contains(index)) continue;
        auto* chip = services.Slot(index);
        if (!chip || HasLockedForActions(*services.Cell(index)))
            path.HitCell(index);
        else if (IsRainbow(chip) || IsBareEgg(*chip))
            continue;
        else if (chip->isSpecial())
            for (auto& removed : path.SetOff(*chip)) cleared.Add(removed.Index);
        else
            path.HitSlot(*chip);
    }
    services.commands.Enqueue(Make<RoosterDestroyCommand>(std::move(path.Triggers)));
}

} // namespace

const HighlightedBonus RoosterBonus{HighlightRooster, ApplyRooster};

} // namespace Tallow::QuillEngine
