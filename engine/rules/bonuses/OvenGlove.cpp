#include "engine/rules/Cells.h"
#include "engine/rules/bonuses/Bonus.h"
#include "engine/rules/obstacles/Obstacles.h"

/// The oven glove fires a stove at once.
namespace Tallow::QuillEngine {

namespace {

std::vector<Index2D> Highlight(const Services& services) {
    std::vector<Index2D> places;
    for (auto* cell : services.cells)
        if (HasTopChildWithType(*cell, CellType::Stove)) places.push_back(cell->position());
    return places;
}

void Apply(Services& services, const std::vector<Index2D>&, Index2D index) {
    for (auto* stove : services.contexts.cell.GetGroup(CellMatcher::Stove))
        if (stove->position() == index || std::ranges::count(stove->stove().cells, index) > 0) {
            services.commands.AddForced(
                Make<StoveActivateCommand>(true, stove->position(), GenerateWhiteSlots(services)));
            return;
        }
}

} // namespace

const HighlightedBonus OvenGloveBonus{Highlight, Apply, true};

} // namespace Tallow::QuillEngine
