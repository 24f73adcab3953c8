#pragma once
#include "engine/rules/Rule.h"

/// Counts what is collected. A goal that is reached is gone; the level is won when none is left.
namespace Tallow::QuillEngine {

class OrderGoalsSystem final {
public:
    explicit OrderGoalsSystem(Services& services);

private:
    void Collect(GameMode kind, int id);
    void Grow(CellType created);
    void PickApples();

    Services& _services;
    std::vector<Subscription> _subscriptions;
};

/// Sees to it that drop items come in: some at a time, and as many as are still to be collected.
class DropItemsSystem final : public IInitializeSystem {
public:
    explicit DropItemsSystem(Services& services);
    void Initialize() override;

private:
    void OnCollected(DropItem item);
    void Schedule(int movesAhead);

    Services& _services;
    Group<GoalEntity>& _goals = _services.contexts.goal.GetGroup(GoalMatcher::ItemSpawnDensity);
    Group<SlotEntity>& _items = _services.contexts.slot.GetGroup(SlotMatcher::DropDown);
    Group<GameEntity>& _scheduled = _services.contexts.game.GetGroup(GameMatcher::DropItemOnMove);
    Subscription _onCollected;
    int _density = 0;
};

/// Decides the level: won without goals, else lost without moves.
class CheckGoalsSystems final : public QuietRule {
public:
    explicit CheckGoalsSystems(Services& services) : QuietRule(services) {}

private:
    void OnQuiet() override;
};

} // namespace Tallow::QuillEngine
