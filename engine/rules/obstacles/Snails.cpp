/*
 * Removes the snails of a board together. Nothing happens until each snail is down to layer 1 and
 * is the one that Below finds in its cell, and a snail was hit. Then they are opened to all
 * triggers and removed in one command, and their places are set falling.
 */
#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Removal.h"
#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

namespace {

class GroupingRemoveSystem final : public QuietRule {
public:
    explicit GroupingRemoveSystem(Services& services) : QuietRule(services) {}

private:
    void OnQuiet() override {
        auto isLast = [this](auto* snail) {
            return snail->layer() == 1 && Below(*_services.Cell(snail->position())) == snail;
        };
        // Take comes last, so the watch isn't asked while a snail still has layers to lose.
        if (_snails.IsEmpty() || !std::ranges::all_of(_snails, isLast) || !_hit.Take()) return;
        std::vector<Index2D> places;
        for (auto* snail : _snails) {
            snail->ReplaceDestructable(RemoveTriggerType::All);
            places.push_back(snail->position());
        }
        auto command = Make<DestroyItemsCommand>(RemoveSourceData{RemoveSources::Snail, Index2D::None});
        command->AddCells(ProcessRemovedCellIndexes(_services, places, RemoveTriggerType::Match));
        _services.commands.Enqueue(std::move(command));
        SetFalling(_services, places);
    }

    Group<CellEntity>& _snails = _services.contexts.cell.GetGroup(CellMatcher::GroupingRemove);
    RemovalWatch _hit{_services, CellType::Snail};
};

} // namespace

void AddSnails(FeatureSystems& systems, Services& services) {
    if (HasCells(services, CellType::Snail)) systems.Add<GroupingRemoveSystem>(services);
}

} // namespace Tallow::QuillEngine
