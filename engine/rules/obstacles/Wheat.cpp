/*
 * Spreads wheat over the cells listed in a Filled component if wheat is already on top at one of
 * them. When a special chip was involved, its From and To places are asked instead. Spread then
 * sows the cells that can take wheat: Sow adds the wheat to the model at once and returns the
 * command that goes with it. Execute destroys the entity afterwards, so it isn't handled twice.
 */
#include "engine/factories/CellFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

namespace {

class WheatGenerateSystem final : public Rule<GameEntity> {
public:
    explicit WheatGenerateSystem(Services& services)
        : Rule(services, services.contexts.game, {Added(GameMatcher::Filled)}) {}

private:
    bool Filter(const GameEntity& entity) const override { return entity.hasFilled(); }

    void Execute(const std::vector<GameEntity*>& entities) override {
        for (auto* entity : entities) {
            Spread(entity->filled());
            entity->Destroy();
        }
    }

    void Spread(const FilledComponent& filled) {
        auto& special = filled.specialFilled;
        auto grows = [this](Index2D index) {
            auto* cell = _services.Cell(index);
            return cell && HasWheatOnTop(*cell);
        };
        // A blast carries the wheat that its special chip stood on.
        if (special.IsFilled ? !grows(special.From) && !grows(special.To)
                             : std::ranges::none_of(filled.cells, grows))
            return;
        if (special.IsFilled && special.To != Index2D::None) {
            // From is tried before To, and the break leaves it at one: a single sown cell is tied
            // to the switch command, while the listed cells are sown in the loop below.
            for (Index2D index : {special.From, special.To})
                if (auto sown = Sow(index)) {
                    _services.commands.DecorateCommand<SwitchSlotsCommand>(std::move(sown));
                    break;
                }
        }

        auto together = Make<ParallelCommand>();
        for (Index2D index : filled.cells)
            if (auto sown = Sow(index)) together->Add(std::move(sown));
        // Nothing is queued when no listed cell could be sown.
        if (together->Commands.empty()) return;
        together->TriggeredId = filled.triggerId;
        // Without a trigger id the command is inserted directly, with a flag for rainbow chips;
        // with one it is added under the current game cycle.
        if (filled.triggerId.empty())
            _services.commands.Insert(std::move(together), special.SlotType == SlotType::Rainbow);
        else
            _services.commands.AddById(std::move(together), _services.contexts.game.gameCycle(), false);
    }

    /// None where wheat can't grow.
    FieldCommandPtr Sow(Index2D index) {
        auto* cell = _services.Cell(index);
        if (!cell || !IsAvailableForCovering(*cell)) return nullptr;
        auto& wheat = GenerateChild(_services, index, CellType::Wheat);
        // When IsOnlyTopLevel holds, the wheat goes on the child cell, which must exist then.
        AddChild(IsOnlyTopLevel(*cell) ? *cell->childCell() : *cell, wheat);
        return Make<SerialCommand>(std::initializer_list<FieldCommandPtr>{
            Make<AddCellCommand>(CreatableCell(wheat), index, CompositeCellPositionState::Behind),
            Make<UpdateFieldCommand>(CellType::Wheat)});
    }
};

} // namespace

void AddWheat(FeatureSystems& systems, Services& services) { systems.Add<WheatGenerateSystem>(services); }

} // namespace Tallow::QuillEngine
