/*
 * Strips all layers from the selected cell, then goes round its four neighbours and strips each,
 * hitting the chip there too. The layer counts and the triggers go into one command at the end.
 */
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/bonuses/Bonus.h"

/// The broom sweeps a pig's cell and the four beside it.
namespace Tallow::QuillEngine {

namespace {

std::vector<Index2D> HighlightBroom(const Services& services) {
    std::vector<Index2D> places;
    for (auto* cell : services.cells) {
        // The liana is then the cell's top child, so the pig is looked for one level further down.
        // The liana test comes first because it guards the use of childCell().
        bool underLiana =
            HasLiana(*cell, LianaTypes::Open) && HasTopChildWithType(*cell->childCell(), CellType::Pig);
        if (underLiana || HasTopChildWithType(*cell, CellType::Pig)) places.push_back(cell->position());
    }
    return places;
}

void ApplyBroom(Services& services, const std::vector<Index2D>&, Index2D center) {
    int centerCount = DestroyAllChildren(services, *services.Cell(center), RemoveTriggerType::Bonus);
    OrderedMap<Index2D, int> counts;
    BonusPath path(services);
    for (auto side : {Direction::Bottom, Direction::Right, Direction::Top, Direction::Left}) {
        Index2D index = Move(center, side);
        auto* cell = services.Cell(index);
        if (!cell || !cell->isComposite() || HasLiana(*cell, LianaTypes::Close)) continue;
        // Neighbours that lost nothing get no entry.
        if (int count = DestroyAllChildren(services, *cell, RemoveTriggerType::Bonus)) counts[index] = count;
        auto* chip = services.Slot(index);
        // A special chip set off on an earlier side may have destroyed this one already.
        if (!chip || chip->isDestroyed() || IsRainbow(chip)) continue;
        // Eggs stay even when wrapped, as the test is for the type and not for IsBareEgg.
        if (chip->isSpecial())
            path.SetOff(*chip);
        else if (chip->slotType() != SlotType::Egg)
            path.HitSlot(*chip);
    }
    services.commands.Enqueue(
        Make<BroomGameCommand>(center, centerCount, std::move(counts), std::move(path.Triggers)));
}

} // namespace

const HighlightedBonus BroomBonus{HighlightBroom, ApplyBroom};

} // namespace Tallow::QuillEngine
