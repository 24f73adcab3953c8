/*
 * Turns board events into goal progress, plans drop items and decides the level. Counting happens
 * inside event subscriptions, so goals are current as soon as the event has been handled. A
 * reached goal is destroyed, and the verdict rests on that: on a quiet board no goals left means a
 * win, checked before the moves. Drop items are planned as entities that hold a value of the move
 * counter.
 */
#include "engine/rules/Goals.h"

#include "engine/rules/CellChanges.h"

namespace Tallow::QuillEngine {

OrderGoalsSystem::OrderGoalsSystem(Services& services) : _services(services) {
    // The first argument of an event is the target and the rest are dropped, so events of
    // different shapes share one handler.
    auto count = [this](auto& event, GameMode kind) {
        _subscriptions.push_back(
            event.Subscribe([this, kind](auto target, auto...) { Collect(kind, int(target)); }));
    };
    auto& events = services.events;
    count(events.OnColorCollected, GameMode::CollectColor);
    count(events.OnCellCollected, GameMode::CollectCell);
    count(events.OnCellCreated, GameMode::FillField);
    count(events.OnSlotCollected, GameMode::CollectSlot);
    count(events.OnDropItemCollected, GameMode::CollectItem);
    _subscriptions.push_back(
        events.OnHoneyCollected.Subscribe([this] { Collect(GameMode::CollectHoney, int(CellType::Honey)); }));
    _subscriptions.push_back(events.OnRosesCollected.Subscribe(
        [this] { Collect(GameMode::CollectRoses, int(CellType::Flowerbed)); }));
    _subscriptions.push_back(events.OnCellCreated.Subscribe([this](CellType type) { Grow(type); }));
    _subscriptions.push_back(
        events.OnGoalRestore.Subscribe([this](int goal, int count) { Restore(goal, count); }));
    _subscriptions.push_back(events.OnPickApples.Subscribe([this] { PickApples(); }));
}

void OrderGoalsSystem::Collect(GameMode kind, int id) {
    auto isAskedFor = [&](auto* goal) { return goal->goalType() == kind && goal->goalTarget() == id; };
    if (std::ranges::none_of(_services.goals, isAskedFor)) return;
    // Destroying a goal changes the group, so the loop runs over GetEntities(). With 2 of 3
    // collected, one more event makes it 3 of 3 and the goal goes.
    for (auto* goal : _services.goals.GetEntities()) {
        if (goal->goalType() != kind) continue;
        if (goal->goalTarget() == id) goal->ReplaceGoalCollected(goal->goalCollected() + 1);
        if (goal->goalCollected() >= goal->goalCount()) goal->Destroy();
    }
}

void OrderGoalsSystem::Grow(CellType created) {
    // What is left to do grows too: 4 of 10 becomes 4 of 11.
    for (auto* goal : _services.goals)
        if (goal->isIsGrowing() && goal->goalTarget() == int(created))
            goal->ReplaceGoalCount(goal->goalCount() + 1);
}

void OrderGoalsSystem::Restore(int creationIndex, int count) {
    auto restored = std::ranges::find(_services.goals, creationIndex, &GoalEntity::creationIndex);
    // A goal already reached has been destroyed, so its index finds nothing and nothing is
    // restored.
    if (restored == _services.goals.end()) return;
    // Goals of one target count together.
    for (auto* goal : _services.goals)
        if (goal->goalType() == (*restored)->goalType() && goal->goalTarget() == (*restored)->goalTarget())
            goal->ReplaceGoalCollected(count);
}

void OrderGoalsSystem::PickApples() {
    for (auto* goal : _services.goals.GetEntities())
        if (goal->goalType() == GameMode::PickApples) goal->Destroy();
}

DropItemsSystem::DropItemsSystem(Services& services)
    : _services(services), _onCollected(services.events.OnDropItemCollected.Subscribe(
                               [this](DropItem item) { OnCollected(item); })) {}

void DropItemsSystem::Initialize() {
    if (_goals.IsEmpty()) return;
    auto* goal = _goals.Entities().front();
    _density = goal->itemSpawnDensity();
    int missing = goal->maxItemsOnScreen() - _items.Count();
    // With at most 3 items, 1 on the board, a density of 5 and 30 moves left, two are planned, for
    // 25 and 20 moves left.
    for (int i = 1; i <= missing; ++i) Schedule(i * _density);
}

void DropItemsSystem::OnCollected(DropItem) {
    int needed = 0;
    // Needing 2 with 1 planned and only the collected item standing gives 1 + 1 - 1 = 1, so one
    // more is planned.
    for (auto* goal : _goals) needed += goal->goalCount() - goal->goalCollected();
    // The collected item still stands on the board.
    if (_scheduled.Count() + _items.Count() - 1 < needed) Schedule(_density);
}

void DropItemsSystem::Schedule(int movesAhead) {
    auto& game = _services.contexts.game;
    // The counter runs down, so later means lower: 5 moves ahead of 20 is stored as 15.
    game.CreateEntity().AddDropItemOnMove(game.moves() - movesAhead);
}

void CheckGoalsSystems::OnQuiet() {
    RemoveHoneySystem::CollectWaiting(_services); // freed by a blast after which nothing fell
    auto& game = _services.contexts.game;
    // Goals come first, so a last move that reaches the last goal wins. A waiting bonus tap holds
    // back only the loss.
    if (_services.contexts.goal.Count() == 0)
        game.SetGameResult(GameResult::Win);
    else if (game.moves() <= 0 && _taps.IsEmpty())
        game.SetGameResult(GameResult::Lose);
}

} // namespace Tallow::QuillEngine
