#include "engine/rules/obstacles/ObstacleRules.h"

#include "engine/rules/Cells.h"

namespace Tallow::QuillEngine {

bool HasCells(const Services& services, CellType type) {
    for (const CellMetadata& cell : services.config.Metadata.CellsMap)
        if (cell.BitIsOne(type)) return true;
    return false;
}

size_t Choose(const Policies::Position& policy, size_t count) {
    return size_t(std::clamp(policy(0, int(count)), 0, int(count) - 1));
}

RemovalWatch::RemovalWatch(Services& services, CellType type)
    : _onCellRemoved(services.events.OnCellRemoved.Subscribe(
          [this, type](const RemovedCellData& removed) { _wasRemoved |= removed.CellType == type; })) {}

HitRule::HitRule(Services& services, CellType type)
    : Rule(services, services.contexts.cell,
           {Added(CellMatcher::AllOf(CellMatcher::Interaction, CellMatcher::ByMatch))}),
      _type(type) {}

bool HitRule::Filter(const CellEntity& layer) const {
    return layer.isInteraction() && layer.hasByMatch() && layer.cellType() == _type;
}

void HitRule::Execute(const std::vector<CellEntity*>& layers) {
    OnHit(layers);
    for (auto* layer : layers) {
        layer->SetInteraction(false);
        layer->RemoveByMatch();
    }
}

} // namespace Tallow::QuillEngine
