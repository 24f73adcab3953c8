#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Removal.h"
#include "engine/rules/obstacles/Obstacles.h"

namespace Tallow::QuillEngine {

namespace {

class GroupingRemoveSystem final : public QuietRule {
public:
    explicit GroupingRemoveSystem(Services& services)
        : QuietRule(services),
          _onCellRemoved(services.events.OnCellRemoved.Subscribe([this](const RemovedCellData& data) {
              if (data.CellType == CellType::Snail) _wasHit = true;
          })) {}

private:
    void OnQuiet() override {
        if (!_wasHit) return;
        std::vector<Index2D> places;
        for (auto* snail : _snails) {
            if (snail->layer() != 1 || _services.Cell(snail->position())->childCell() != snail) return;
            places.push_back(snail->position());
        }
        _wasHit = false;
        if (places.empty()) return;
        for (auto* snail : _snails) snail->ReplaceDestructable(RemoveTriggerType::All);
        auto command = Make<DestroyItemsCommand>(RemoveSourceData{RemoveSources::Snail, Index2D::None});
        command->AddCells(ProcessRemovedCellIndexes(_services, places, RemoveTriggerType::Match));
        _services.commands.Enqueue(std::move(command));
        SetFalling(_services, std::ranges::max(places, {}, &Index2D::y).y);
    }

    Group<CellEntity>& _snails = _services.contexts.cell.GetGroup(CellMatcher::GroupingRemove);
    bool _wasHit = false;
    Subscription _onCellRemoved;
};

} // namespace

void AddSnails(FeatureSystems& systems, Services& services) { systems.Add<GroupingRemoveSystem>(services); }

} // namespace Tallow::QuillEngine
