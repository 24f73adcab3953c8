#include "engine/rules/obstacles/Obstacles.h"

namespace Tallow::QuillEngine {

bool GrowFlowerbed(CellEntity& bed, int stages) {
    int stage = bed.additionalData();
    if (stage >= FlowerbedStepCount) return false;
    bed.ReplaceAdditionalData(std::min(stage + stages, FlowerbedStepCount));
    return true;
}

namespace {

/// All matches that hit a flowerbed in one update let it grow by one stage.
class FlowerbedPrepareSystem final : public Rule<CellEntity> {
public:
    explicit FlowerbedPrepareSystem(Services& services)
        : Rule(services, services.contexts.cell,
               {Added(CellMatcher::AllOf(CellMatcher::Interaction, CellMatcher::ByMatch))}) {}

private:
    bool Filter(const CellEntity& layer) const override {
        return layer.isInteraction() && layer.hasByMatch() && layer.cellType() == CellType::Flowerbed;
    }
    void Execute(const std::vector<CellEntity*>& beds) override {
        for (auto* bed : beds) {
            if (GrowFlowerbed(*bed)) {
                auto command = Make<FlowerbedStepCommand>(bed->position(), bed->additionalData());
                // It is seen to grow with the last match that waits for a chip to land.
                for (auto& id : bed->byMatch())
                    if (!id.starts_with("empty")) command->TriggeredId = id;
                if (command->TriggeredId.empty())
                    _services.commands.Enqueue(std::move(command));
                else
                    _services.commands.AddById(std::move(command), _services.contexts.game.gameCycle(),
                                               false);
            }
            bed->SetInteraction(false);
            bed->RemoveByMatch();
        }
    }
};

/// Only a level that asks for roses harvests them.
class FlowerbedGenerateSystem final : public QuietRule, public IInitializeSystem {
public:
    explicit FlowerbedGenerateSystem(Services& services) : QuietRule(services) {}

    void Initialize() override {
        for (auto* goal : _services.goals) _withGoal |= goal->goalType() == GameMode::CollectRoses;
    }

private:
    void OnQuiet() override {
        if (!_withGoal) return;
        auto together = Make<ParallelCommand>();
        for (auto* bed : _reacting.GetEntities()) {
            if (bed->cellType() != CellType::Flowerbed || bed->additionalData() < FlowerbedStepCount)
                continue;
            bed->ReplaceAdditionalData(0);
            together->Add(Make<FlowerbedActivateCommand>(bed->position()));
            _services.events.OnRosesCollected.Raise();
        }
        if (!together->Commands.empty()) _services.commands.Enqueue(std::move(together));
    }

    Group<CellEntity>& _reacting = _services.contexts.cell.GetGroup(CellMatcher::ActivateByInteraction);
    bool _withGoal = false;
};

} // namespace

void AddFlowerbeds(FeatureSystems& systems, Services& services) {
    systems.Add<FlowerbedPrepareSystem>(services).Add<FlowerbedGenerateSystem>(services);
}

} // namespace Tallow::QuillEngine
