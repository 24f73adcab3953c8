#include "engine/factories/CellFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/obstacles/Obstacles.h"

namespace Tallow::QuillEngine {

namespace {

class BoxGenerateSystem final : public MoveEndRule {
public:
    explicit BoxGenerateSystem(Services& services)
        : MoveEndRule(services),
          _onCellRemoved(services.events.OnCellRemoved.Subscribe([this](const RemovedCellData& data) {
              if (data.CellType == CellType::Box) _wasRemoved = true;
          })) {}

private:
    void OnMoveEnd() override {
        if (std::exchange(_wasRemoved, false)) return;
        auto together = Make<ParallelCommand>();
        for (auto* generator : _generators.GetEntities())
            if (auto command = Generate(*generator)) together->Add(std::move(command));
        if (!together->Commands.empty()) _services.commands.Enqueue(std::move(together));
    }

    FieldCommandPtr Generate(const CellEntity& generator) {
        Index2D index = Move(generator.position(), generator.boxGenerator());
        auto* target = _services.Cell(index);
        std::vector<std::pair<Index2D, Index2D>> moves;
        if (!target || !target->isComposite()) return nullptr;
        if (!CanTakeBox(*target) && !(HasTopChildWithType(*target, CellType::Box) &&
                                      MoveBoxes(*target, generator.boxGenerator(), moves)))
            return nullptr;
        auto& box = GenerateChild(_services, index, CellType::Box);
        AddChild(*target, box);
        return Make<GenerateBoxCommand>(std::move(moves), generator.position(), index, CreatableCell(box));
    }

    /// A box covers a floor with a chip, but no chick, box or apple.
    bool CanTakeBox(const CellEntity& cell) const {
        auto* chip = _services.Slot(cell.position());
        if (!cell.isComposite() || !IsAvailableForBoxes(cell) || !chip) return false;
        SlotType type = chip->slotType();
        return type != SlotType::Chick && type != SlotType::Box && type != SlotType::Apple;
    }

    /// Pushes the boxes in a row one cell on, if there is room for the last.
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
    bool _wasRemoved = false;
    Subscription _onCellRemoved;
};

} // namespace

void AddBoxes(FeatureSystems& systems, Services& services) { systems.Add<BoxGenerateSystem>(services); }

} // namespace Tallow::QuillEngine
