#include "engine/rules/obstacles/Flowerbeds.h"

#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

bool GrowFlowerbed(CellEntity& bed, int stages) {
    int stage = bed.additionalData();
    if (stage >= FlowerbedStepCount) return false;
    bed.ReplaceAdditionalData(std::min(stage + stages, FlowerbedStepCount));
    return true;
}

namespace {

/// All matches that hit a flowerbed in one update let it grow by one stage.
class FlowerbedPrepareSystem final : public HitRule {
public:
    explicit FlowerbedPrepareSystem(Services& services) : HitRule(services, CellType::Flowerbed) {}

private:
    void OnHit(const std::vector<CellEntity*>& beds) override {
        for (auto* bed : beds)
            if (GrowFlowerbed(*bed)) Show(*bed);
    }

    /// It is seen to grow with the last match that waits for a chip to land.
    void Show(CellEntity& bed) {
        auto command = Make<FlowerbedStepCommand>(bed.position(), bed.additionalData());
        for (auto& id : bed.byMatch())
            if (!id.starts_with("empty")) command->TriggeredId = id;
        if (command->TriggeredId.empty())
            _services.commands.Enqueue(std::move(command));
        else
            _services.commands.AddById(std::move(command), _services.contexts.game.gameCycle(), false);
    }
};

class FlowerbedGenerateSystem final : public QuietRule {
public:
    explicit FlowerbedGenerateSystem(Services& services) : QuietRule(services) {}

private:
    void OnQuiet() override {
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
};

} // namespace

void AddFlowerbeds(FeatureSystems& systems, Services& services) {
    if (!HasCells(services, CellType::Flowerbed)) return;
    systems.Add<FlowerbedPrepareSystem>(services);
    // Only a level that asks for roses harvests them.
    if (HasAll(services.config.Metadata.GameMode, GameMode::CollectRoses))
        systems.Add<FlowerbedGenerateSystem>(services);
}

} // namespace Tallow::QuillEngine
