#pragma once
#include "engine/rules/Rule.h"

namespace Tallow::QuillEngine {

/// After a won level: sets off the special chips that are left, each time the board has settled.
class FinalBlastSystem final : public SettledRule {
public:
    explicit FinalBlastSystem(Services& services) : SettledRule(services) {}

private:
    void OnSettled() override;

    Group<SlotEntity>& _specials = _services.contexts.slot.GetGroup(SlotMatcher::Special);
};

/// Shuffles the board when a move is over and there is no other.
class CheckMixingSystem final : public Rule<GameEntity> {
public:
    explicit CheckMixingSystem(Services& services)
        : Rule(services, services.contexts.game,
               {Added(GameMatcher::MoveEnd), Removed(GameMatcher::Filling)}) {}

private:
    bool Filter(const GameEntity&) const override { return true; }
    void Execute(const std::vector<GameEntity*>&) override;
    bool Replay();
};

/// Tells the presentation how the level ended, after the fall in which that was decided.
class EndGameSystem final : public Rule<GameEntity> {
public:
    explicit EndGameSystem(Services& services)
        : Rule(services, services.contexts.game,
               {Added(GameMatcher::GameResult), Removed(GameMatcher::Filling)}) {}

private:
    bool Filter(const GameEntity&) const override { return true; }
    void Execute(const std::vector<GameEntity*>&) override;

    int _toldEnd = -1;
};

} // namespace Tallow::QuillEngine
