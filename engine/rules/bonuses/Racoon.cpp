/*
 * Offers apples that no closed liana covers, then clears the layers of the selected cell and the
 * chip on it.
 */
#include "engine/rules/Cells.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/bonuses/Bonus.h"

/// The racoon takes an apple with everything on its cell.
namespace Tallow::QuillEngine {

namespace {

std::vector<Index2D> HighlightRacoon(const Services& services) {
    std::vector<Index2D> places;
    for (auto* chip : services.chips)
        if (chip->slotType() == SlotType::Apple &&
            !HasLiana(*services.Cell(chip->position()), LianaTypes::Close))
            places.push_back(chip->position());
    return places;
}

void ApplyRacoon(Services& services, const std::vector<Index2D>&, Index2D index) {
    // Counts the layers of the cell only, not the apple. The type of the chip isn't tested again,
    // so the place should come from the highlighting.
    int count = DestroyAllChildren(services, *services.Cell(index), RemoveTriggerType::Bonus);
    if (auto* apple = services.Slot(index)) RemoveWholeSlot(services, *apple);
    services.commands.Enqueue(Make<RacoonDestroyCommand>(index, count));
}

} // namespace

const HighlightedBonus RacoonBonus{HighlightRacoon, ApplyRacoon};

} // namespace Tallow::QuillEngine
