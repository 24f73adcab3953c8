/*
 * Offers the cells that hold a stove and queues the activation of the one selected, with freshly
 * generated white slots. Without a stove at the place nothing is queued.
 */
#include "engine/rules/Cells.h"
#include "engine/rules/bonuses/Bonus.h"
#include "engine/rules/obstacles/Stoves.h"

/// The oven glove fires a stove at once.
namespace Tallow::QuillEngine {

namespace {

std::vector<Index2D> HighlightOvenGlove(const Services& services) {
    std::vector<Index2D> places;
    for (auto* cell : services.cells)
        if (HasChildWithType(*cell, CellType::Stove)) places.push_back(cell->position());
    return places;
}

void ApplyOvenGlove(Services& services, const std::vector<Index2D>&, Index2D index) {
    auto* stove = FindStove(services, index);
    if (!stove) return;
    // The command gets the stove's own position, which need not be the selected place.
    services.commands.Enqueue(
        Make<StoveActivateCommand>(true, stove->position(), GenerateWhiteSlots(services)));
}

} // namespace

const HighlightedBonus OvenGloveBonus{HighlightOvenGlove, ApplyOvenGlove, true};

} // namespace Tallow::QuillEngine
