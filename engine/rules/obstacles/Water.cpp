#include "engine/factories/CellFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Slots.h"
#include "engine/rules/obstacles/Obstacles.h"

namespace Tallow::QuillEngine {

namespace {

class WaterSystem final : public MoveEndRule {
public:
    explicit WaterSystem(Services& services)
        : MoveEndRule(services),
          _onCellRemoved(services.events.OnCellRemoved.Subscribe([this](const RemovedCellData& data) {
              if (data.CellType == CellType::Water) _wasRemoved = true;
          })) {}

private:
    void OnMoveEnd() override {
        if (_water.IsEmpty()) return;
        if (std::exchange(_wasRemoved, false)) return PutOff();
        auto shores = GetShores();
        if (shores.empty()) return;
        int count = int(shores.size()),
            chosen = std::clamp(_services.policies.WaterGeneratePolice(0, count), 0, count - 1);
        _services.log.AddWaterGenerateId(chosen);

        Index2D index = shores[size_t(chosen)];
        auto& water = GenerateChild(_services, index, CellType::Water);
        DecorateWithLayer(water, CellType::Water, 1);
        AddChild(*_services.Cell(index), water);
        _services.commands.Enqueue(Make<SerialCommand>(std::initializer_list<FieldCommandPtr>{
            Make<AddCellCommand>(CreatableCell(water), index, CompositeCellPositionState::Front),
            Make<UpdateFieldCommand>(CellType::Water)}));
    }

    /// The chips that water can reach: special ones, if there are any, else all.
    std::vector<Index2D> GetShores() const {
        IndexSet seen;
        for (auto* water : _water) seen.Add(water->position());
        std::vector<Index2D> shores;
        for (auto side : {Direction::Bottom, Direction::Top, Direction::Left, Direction::Right})
            for (auto* water : _water) {
                Index2D index = Move(water->position(), side);
                auto* cell = _services.Cell(index);
                auto* chip = _services.Slot(index);
                if (!cell || !chip || !IsAvailableForWater(*cell) || !IsAvailableForWater(*chip)) continue;
                if (!HasFenceBetween(*_services.Cell(water->position()), *cell, side) && seen.Add(index))
                    shores.push_back(index);
            }
        auto isPlain = [this](Index2D index) { return !_services.Slot(index)->isSpecial(); };
        if (!std::ranges::all_of(shores, isPlain)) std::erase_if(shores, isPlain);
        return shores;
    }

    Group<CellEntity>& _water = _services.contexts.cell.GetGroup(CellMatcher::WaterGenerator);
    bool _wasRemoved = false;
    Subscription _onCellRemoved;
};

} // namespace

void AddWater(FeatureSystems& systems, Services& services) { systems.Add<WaterSystem>(services); }

} // namespace Tallow::QuillEngine
