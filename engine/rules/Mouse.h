#pragma once
#include "engine/rules/Geometry.h"
#include "engine/rules/Rule.h"

#include <set>

namespace Tallow::QuillEngine {

/// Removes a mouse, from its top cell down; returns its layers.
std::vector<RemovedIndex> RemoveMouse(Services& services, CellEntity& top, RemoveTriggerType trigger);

/// A mouse is crushed by a chip that falls on it from a height, through places cleared in the same move.
class GravitySystem final : public Rule<SlotEntity> {
public:
    explicit GravitySystem(Services& services);

private:
    bool Filter(const SlotEntity& chip) const override { return chip.isStopped(); }
    void Execute(const std::vector<SlotEntity*>&) override;
    bool Crushes(SlotEntity& chip) const;
    void Crush(CellEntity& mouse, SlotEntity& chip);

    Group<CellEntity>& _mice = _services.contexts.cell.GetGroup(CellMatcher::Mouse);
    IndexSet _cleared;
    std::set<int> _crushers;
    Subscription _onSlotCollected, _onMove;
};

} // namespace Tallow::QuillEngine
