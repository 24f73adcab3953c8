#pragma once
#include "engine/rules/Input.h"
#include "engine/rules/Rule.h"

/// Counts what is collected. A goal that is reached is gone; the level is won when none is left.
namespace Tallow::QuillEngine {

/// Counts for each goal the events of its kind and target, at the moment they are raised.
class OrderGoalsSystem final {
public:
    explicit OrderGoalsSystem(Services& services);

private:
    void Collect(GameMode kind, int id);
    void Grow(CellType created);
    void Restore(int creationIndex, int count);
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

/// Decides the level: won without goals, else lost without moves, unless a bonus is about to be used.
class CheckGoalsSystems final : public QuietRule {
public:
    explicit CheckGoalsSystems(Services& services) : QuietRule(services) {}

private:
    void OnQuiet() override;

    Group<InputEntity>& _taps = GetBonusTaps(_services);
};

} // namespace Tallow::QuillEngine
