/*
 * Offers the open chips whose colour a CollectColor goal names, then removes those that share the
 * colour of the selected one. The selection has to be a chip with a colour, or nothing happens.
 */
#include "engine/rules/Cells.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/bonuses/Bonus.h"

/// The basket takes all chips of one colour that the level asks for.
namespace Tallow::QuillEngine {

namespace {

std::vector<Index2D> HighlightBasket(const Services& services) {
    // Two goals may name the same colour; the list is only asked whether it holds one, so that
    // does no harm.
    std::vector<int> colors;
    for (auto* goal : services.goals)
        if (goal->goalType() == GameMode::CollectColor) colors.push_back(goal->goalTarget());
    std::vector<Index2D> places;
    for (auto* chip : services.chips) {
        if (!chip->isColored() || !chip->hasDestructable() || chip->hasChildSlot() || chip->hasIce())
            continue;
        auto& cell = *services.Cell(chip->position());
        bool isWanted = std::ranges::count(colors, int(chip->slotColor())) > 0;
        if (isWanted && !IsSlotDisabled(cell) && !IsLockedForActions(cell, ActionType::Basket))
            places.push_back(chip->position());
    }
    return places;
}

// With goals for colours 2 and 5, both are highlighted; selecting a chip of colour 5 takes the
// fives and leaves the twos.
void ApplyBasket(Services& services, const std::vector<Index2D>& indexes, Index2D selectedIndex) {
    auto* selected = services.Slot(selectedIndex);
    if (!selected || !selected->hasSlotColor()) return;
    std::vector<RemovedIndex> chips;
    for (Index2D index : indexes)
        if (auto* chip = services.Slot(index); IsColor(chip, selected->slotColor()))
            chips.push_back(ToRemoveIndex(*chip));
    // The removal reads the list, so it has to come before the list is moved into the command.
    RemoveSlotsInIndexes(services, chips);
    services.commands.Enqueue(Make<BasketBonusGameCommand>(std::move(chips)));
}

} // namespace

const HighlightedBonus BasketBonus{HighlightBasket, ApplyBasket};

} // namespace Tallow::QuillEngine
