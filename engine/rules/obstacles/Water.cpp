/*
 * Lets water spread by one cell at the end of a move, unless water was removed. GetShores gathers
 * the chips next to water, one of them is chosen, and Flood adds a water cell there and queues the
 * commands for it. The log keeps the choice as a number into the list of shores, so a replay
 * depends on that list having the same order.
 */
#include "engine/factories/CellFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Slots.h"
#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

namespace {

class WaterSystem final : public MoveEndRule {
public:
    explicit WaterSystem(Services& services) : MoveEndRule(services) {}

private:
    void OnMoveEnd() override {
        if (_removed.Take()) return PutOff();
        auto shores = GetShores();
        if (shores.empty()) return;
        size_t chosen = Choose(_services.policies.WaterGeneratePolice, shores.size());
        _services.log.AddWaterGenerateId(int(chosen));
        Flood(shores[chosen]);
    }

    void Flood(Index2D index) {
        auto& water = GenerateChild(_services, index, CellType::Water);
        DecorateWithLayer(water, CellType::Water, 1);
        AddChild(*_services.Cell(index), water);
        _services.commands.Enqueue(Make<SerialCommand>(std::initializer_list<FieldCommandPtr>{
            Make<AddCellCommand>(CreatableCell(water), index, CompositeCellPositionState::Front),
            Make<UpdateFieldCommand>(CellType::Water)}));
    }

    /// The chips that water can reach: special ones, if there are any, else all.
    std::vector<Index2D> GetShores() const {
        // The water's own places count as seen from the start, so they can't become shores.
        IndexSet seen;
        for (auto* water : _water) seen.Add(water->position());
        std::vector<Index2D> shores;
        for (auto side : {Direction::Bottom, Direction::Top, Direction::Left, Direction::Right})
            for (auto* water : _water) {
                Index2D index = Move(water->position(), side);
                auto* cell = _services.Cell(index);
                auto* chip = _services.Slot(index);
                if (!cell || !chip || !IsAvailableForWater(*cell) || !IsAvailableForWater(*chip)) continue;
                // The fence is checked first: a place barred from one side isn't marked as seen
                // and can still be reached from another.
                if (!HasFenceBetween(*_services.Cell(water->position()), *cell, side) && seen.Add(index))
                    shores.push_back(index);
            }
        auto isPlain = [this](Index2D index) { return !_services.Slot(index)->isSpecial(); };
        // With two special chips among five shores, the three plain ones go; if all are plain, the
        // list stays as it is.
        if (!std::ranges::all_of(shores, isPlain)) std::erase_if(shores, isPlain);
        return shores;
    }

    Group<CellEntity>& _water = _services.contexts.cell.GetGroup(CellMatcher::WaterGenerator);
    RemovalWatch _removed{_services, CellType::Water};
};

} // namespace

void AddWater(FeatureSystems& systems, Services& services) {
    if (HasCells(services, CellType::Water) || HasCells(services, CellType::WaterGenerator))
        systems.Add<WaterSystem>(services);
}

} // namespace Tallow::QuillEngine
