#include "engine/factories/CellFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

namespace {

bool HasLastMoleLayer(const CellEntity& cell) {
    return HasTopChildWithType(cell, CellType::Mole) && cell.childCell()->layer() == 1;
}

/// Looks at all cells that lost a layer. It is the last to do so: what was removed is forgotten then.
class MolePrepareSystem final : public Rule<GameEntity>, public IInitializeSystem {
public:
    explicit MolePrepareSystem(Services& services)
        : Rule(services, services.contexts.game, {Added(GameMatcher::RemovedCells)}) {}

    void Initialize() override {
        for (auto* cell : _services.cells) Check(*cell);
    }

private:
    bool Filter(const GameEntity& board) const override { return board.hasRemovedCells(); }

    void Execute(const std::vector<GameEntity*>& boards) override {
        auto& removed = boards.front()->removedCells();
        for (auto* layers : {&removed.Direct, &removed.Around})
            for (auto& layer : *layers) Check(*_services.Cell(layer.Index));
        boards.front()->RemoveRemovedCells();
    }

    void Check(CellEntity& cell) {
        if (HasLastMoleLayer(cell))
            cell.ReplaceGenerateCell({CellType::Mole, 2, _services.contexts.game.moves() - 1});
        else if (cell.hasGenerateCell())
            cell.RemoveGenerateCell();
    }
};

class MoleGenerateSystem final : public Rule<GameEntity> {
public:
    explicit MoleGenerateSystem(Services& services)
        : Rule(services, services.contexts.game, {Added(GameMatcher::MoveEnd)}) {}

private:
    bool Filter(const GameEntity& entity) const override { return entity.isMoveEnd(); }

    void Execute(const std::vector<GameEntity*>&) override {
        if (_services.contexts.game.hasGameResult()) return;
        for (auto* cell : _growing.GetEntities()) {
            auto due = cell->generateCell();
            if (due.Move < _services.contexts.game.moves()) continue;
            cell->RemoveGenerateCell();
            // A broom or tractor takes layers without telling which.
            if (!HasLastMoleLayer(*cell)) continue;
            auto& layer = GenerateChild(_services, cell->position(), due.Type, due.Layer);
            AddChild(*cell, layer);
            _services.commands.Enqueue(Make<AddCellCommand>(CreatableCell(layer), cell->position(),
                                                            CompositeCellPositionState::Front));
        }
    }

    Group<CellEntity>& _growing = _services.contexts.cell.GetGroup(CellMatcher::GenerateCell);
};

} // namespace

void AddMoles(FeatureSystems& systems, Services& services) {
    systems.Add<MolePrepareSystem>(services);
    if (HasCells(services, CellType::Mole)) systems.Add<MoleGenerateSystem>(services);
}

} // namespace Tallow::QuillEngine
