#include "engine/factories/CellFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/Specials.h"
#include "engine/rules/bonuses/Bonus.h"

/// The tractor ploughs a row, as far as it isn't broken by a hole, and sows wheat.
namespace Tallow::QuillEngine {

namespace {

/// All places in a row with this one, up to the next holes.
std::vector<Index2D> GetSegment(const Services& services, Index2D index) {
    while (HasCell(services, Move(index, Direction::Left))) index = Move(index, Direction::Left);
    std::vector<Index2D> segment;
    for (; HasCell(services, index); index = Move(index, Direction::Right)) segment.push_back(index);
    return segment;
}

std::vector<Index2D> HighlightTractor(const Services& services) {
    auto canBeSown = [&](Index2D index) {
        auto& cell = *services.Cell(index);
        auto* top = Below(cell);
        return !top || (top->hasDestructable() && !HasChildWithType(cell, CellType::Wheat));
    };
    std::vector<Index2D> places;
    for (int y = 0; y < services.Rows(); ++y)
        for (int x = 0; x < services.Cols(); ++x) {
            if (!HasCell(services, {x, y})) continue;
            auto segment = GetSegment(services, {x, y});
            x = segment.back().x;
            if (std::ranges::any_of(segment, canBeSown))
                places.insert(places.end(), segment.begin(), segment.end());
        }
    return places;
}

/// Takes the chip with all its layers.
FieldCommandPtr Plough(Services& services, SlotEntity& chip) {
    if (chip.isSpecial()) return ExecuteSpecials(services, {chip.position()}).Together();
    if (!chip.hasDestructable()) return nullptr;
    RemoveWholeSlot(services, chip);
    return Make<DestroyAllLayersCommand>(chip.position());
}

void ApplyTractor(Services& services, const std::vector<Index2D>&, Index2D selectedIndex) {
    BonusPath path(services);
    for (Index2D index : GetSegment(services, selectedIndex)) {
        auto& cell = *services.Cell(index);
        if (HasLiana(cell, LianaTypes::Close)) continue;
        auto removals = Make<ParallelCommand>();
        if (int count = DestroyAllChildren(services, cell, RemoveTriggerType::Bonus))
            removals->Add(Make<DestroyCellChildCommand>(index, count));
        if (auto* chip = services.Slot(index); chip && !chip->isDestroyed() && !IsRainbow(chip))
            if (auto ploughed = Plough(services, *chip)) removals->Add(std::move(ploughed));

        auto command = Make<SerialCommand>(std::move(removals));
        command->ByBonus = true;
        if (!cell.hasChildCell()) {
            auto& wheat = GenerateChild(services, index, CellType::Wheat);
            AddChild(cell, wheat);
            command->Add(
                Make<AddCellCommand>(CreatableCell(wheat), index, CompositeCellPositionState::Front));
        }
        path.Add(index, std::move(command));
    }
    services.commands.Enqueue(Make<TractorDestroyCommand>(std::move(path.Triggers)));
}

} // namespace

const HighlightedBonus TractorBonus{HighlightTractor, ApplyTractor};

} // namespace Tallow::QuillEngine
