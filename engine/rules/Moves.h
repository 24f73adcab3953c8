#pragma once
#include "engine/rules/Rule.h"

/// The paths of fallen chips on their way to the presentation: gathered while the board fills, handed over
/// together when it has settled.
namespace Tallow::QuillEngine {

/// The board's store of gathered moves.
MovingCommandsComponent& GetMovingCommands(Services& services);
/// The id of a new trigger that a chip is to fire on its way.
std::string CreateTrigger(Services& services);
/// Turns the finished paths of these chips into moves, under their triggers where they wait for one.
void GatherMoves(Services& services, const std::vector<SlotEntity*>& chips);

/// Gathers the moves of chips that have come to rest.
class FinishMovingSystem final : public Rule<SlotEntity> {
public:
    explicit FinishMovingSystem(Services& services)
        : Rule(services, services.contexts.slot, {Removed(SlotMatcher::Falling)}) {}

private:
    bool Filter(const SlotEntity& chip) const override { return chip.hasMoving() && !chip.isFalling(); }
    void Execute(const std::vector<SlotEntity*>& chips) override { GatherMoves(_services, chips); }
};

/// Gathers the moves of chips destroyed on their way: they are seen to move to where it happened.
class DestroyedMovingSystem final : public Rule<SlotEntity> {
public:
    explicit DestroyedMovingSystem(Services& services)
        : Rule(services, services.contexts.slot, {Added(SlotMatcher::Destroyed)}) {}

private:
    bool Filter(const SlotEntity& chip) const override { return chip.hasMoving() && chip.isDestroyed(); }
    void Execute(const std::vector<SlotEntity*>& chips) override { GatherMoves(_services, chips); }
};

/// Hands all gathered moves to the presentation. Unless a cascade follows, the player's move is over.
class StartMovingSystem final : public SettledRule {
public:
    explicit StartMovingSystem(Services& services) : SettledRule(services) {}

private:
    void OnSettled() override;
    void HandOver(MovingCommandsComponent& moves);
};

/// Clears what counted only during the fall, and marks the cells on which chips now stand.
class ClearMovingSystem final : public SettledRule {
public:
    explicit ClearMovingSystem(Services& services) : SettledRule(services) {}

private:
    void OnSettled() override;

    Group<SlotEntity>& _waiting = _services.contexts.slot.GetGroup(SlotMatcher::ByTrigger);
};

} // namespace Tallow::QuillEngine
