#include "engine/factories/CellFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

namespace {

class BoxGenerateSystem final : public MoveEndRule {
public:
    explicit BoxGenerateSystem(Services& services) : MoveEndRule(services) {}

private:
    void OnMoveEnd() override {
        if (_removed.Take()) return;
        auto together = Make<ParallelCommand>();
        std::vector<Index2D> reached; // by the boxes that move together
        for (auto* generator : _generators.GetEntities()) {
            auto command = Generate(*generator);
            if (!command) continue;
            if (std::ranges::any_of(command->SwapBoxPositions, [&](const auto& move) {
                    return std::ranges::count(reached, move.first) > 0;
                })) { // it pushes one of them on, which has to arrive first
                _services.commands.Enqueue(std::exchange(together, Make<ParallelCommand>()));
                reached.clear();
            }
            for (const auto& [from, to] : command->SwapBoxPositions) reached.push_back(to);
            reached.push_back(command->BoxIndex);
            together->Add(std::move(command));
        }
        if (!together->Commands.empty()) _services.commands.Enqueue(std::move(together));
    }

    Shared<GenerateBoxCommand> Generate(const CellEntity& generator) {
        Index2D index = Move(generator.position(), generator.boxGenerator());
        auto* target = _services.Cell(index);
        std::vector<std::pair<Index2D, Index2D>> moves;
        if (!target || !MoveBoxes(*target, generator.boxGenerator(), moves)) return nullptr;
        auto& box = GenerateChild(_services, index, CellType::Box);
        AddChild(*target, box);
        return Make<GenerateBoxCommand>(std::move(moves), generator.position(), index, CreatableCell(box));
    }

    /// A box covers a floor with a chip, but no chick, box or apple.
    bool CanTakeBox(const CellEntity& cell) const {
        auto* chip = _services.Slot(cell.position());
        if (!chip || !IsAvailableForBoxes(cell)) return false;
        SlotType type = chip->slotType();
        return type != SlotType::Chick && type != SlotType::Box && type != SlotType::Apple;
    }

    /// Makes room for a box on the first cell by pushing those that stand there one cell on, if it can.
    bool MoveBoxes(CellEntity& first, Direction direction, std::vector<std::pair<Index2D, Index2D>>& moves) {
        std::vector<CellEntity*> row{&first};
        while (HasTopChildWithType(*row.back(), CellType::Box)) {
            auto* next = _services.Cell(Move(row.back()->position(), direction));
            if (!next || HasFenceBetween(*row.back(), *next, direction)) return false;
            row.push_back(next);
        }
        if (!CanTakeBox(*row.back())) return false;
        for (size_t i = row.size() - 1; i-- > 0;) {
            auto& box = TakeChild(*row[i]);
            AddChild(*row[i + 1], box);
            box.ReplacePosition(row[i + 1]->position());
            moves.push_back({row[i]->position(), row[i + 1]->position()});
        }
        return true;
    }

    Group<CellEntity>& _generators = _services.contexts.cell.GetGroup(CellMatcher::BoxGenerator);
    RemovalWatch _removed{_services, CellType::Box};
};

} // namespace

void AddBoxes(FeatureSystems& systems, Services& services) {
    if (HasCells(services, CellType::BoxGenerator)) systems.Add<BoxGenerateSystem>(services);
}

} // namespace Tallow::QuillEngine
