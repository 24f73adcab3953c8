#pragma once
#include "engine/rules/Rule.h"

/// How chips fall: one step an update, all together, the lowest first.
namespace Tallow::QuillEngine {

/// Lets all movable chips fall that stand in this row or above; with portals on the board, all there are. The
/// board is filling from now on.
void SetFalling(Services& services, int bottomRow);
/// The same from the lowest of these places; there must be one.
void SetFalling(Services& services, const std::vector<Index2D>& places);
/// Lets one chip fall, if it is movable and its cell doesn't hold it.
void SetFalling(Services& services, SlotEntity& chip);
/// Begins a fall, or lets the one that is under way count its time anew.
void StartFilling(Services& services);
/// Lets the rules act that wait for a settled board, though nothing fell. A filling board settles by itself.
void Settle(Services& services);

/// Where a chip goes next from a place: through a portal, straight down, or to a side that nothing can reach
/// from above. When both sides are open, chance decides.
std::optional<Index2D> MoveDown(Services& services, Index2D index);
/// Whether there is such a place.
bool CanMove(const Services& services, Index2D index);

/// Whether any chip that its cell doesn't hold has such a place.
bool CanAnyMove(const Services& services);
/// Notes that a chip came to the place where it stands now: the presentation lets chips pass in that order.
void AddToMoveOrder(Services& services, const SlotEntity& chip);

/// Moves all falling chips one step. When none can move any more, their fall is over.
class FallSystem final : public IExecuteSystem {
public:
    explicit FallSystem(Services& services) : _services(services) {}
    void Execute() override;

private:
    void Step(SlotEntity& chip, Index2D to, Matrix2D<int>& order);
    void Stop();

    Services& _services;
    Group<SlotEntity>& _falling = _services.contexts.slot.GetGroup(SlotMatcher::Falling);
    std::vector<Index2D> _order; // lower places first
    std::vector<SlotEntity*> _chips, _moved;
};

/// Finds the chips whose way has ended while others still fall, so that new lines among them go off at once.
class StopSlotsSystem final : public Rule<SlotEntity> {
public:
    explicit StopSlotsSystem(Services& services)
        : Rule(services, services.contexts.slot, {Added(SlotMatcher::Moving)}) {}

private:
    bool Filter(const SlotEntity& chip) const override { return chip.hasMoving(); }
    void Execute(const std::vector<SlotEntity*>&) override;

    std::vector<Index2D> _order;
};

/// When a fall lasts too long, chips may be running in a circle: it locks a portal that the same chip leaves
/// twice.
class TunnelProtectSystem final : public IExecuteSystem {
public:
    explicit TunnelProtectSystem(Services& services) : _services(services) {}
    void Execute() override;

private:
    Services& _services;

    std::map<std::pair<int, int>, int> _passes; // by the entrance's and the chip's creation index
};

} // namespace Tallow::QuillEngine
