#pragma once
#include "engine/Services.h"
#include "engine/entities/Systems.h"

/// The bases of the board's rules.
namespace Tallow::QuillEngine {

/// A rule that answers to changes of entities of one kind.
template <class E>
class Rule : public ReactiveSystem<E> {
protected:
    Rule(Services& services, Context<E>& context, std::initializer_list<Trigger<E>> triggers)
        : ReactiveSystem<E>(context, triggers), _services(services) {}
    ~Rule() = default;

    Services& _services;
};

/// A rule that acts each time the board has settled: nothing falls and no entry needs a chip.
class SettledRule : public Rule<GameEntity> {
protected:
    explicit SettledRule(Services& services)
        : Rule(services, services.contexts.game, {Removed(GameMatcher::Filling)}) {}
    ~SettledRule() = default;

    virtual void OnSettled() = 0;

private:
    bool Filter(const GameEntity&) const final { return !_services.contexts.game.isFilling(); }
    void Execute(const std::vector<GameEntity*>&) final { OnSettled(); }
};

/// Whether nothing is under way on the board: no match waits, and no destroyed chip leaves a hole.
inline bool IsQuiet(const Services& services) {
    auto& contexts = services.contexts;
    return !contexts.game.isFilling() && contexts.match.Count() == 0 && services.destroyed.IsEmpty();
}

/// Counts the updates for which the board has been at rest, with no such request waiting. What an obstacle
/// sets off shows an update after the board has settled: a quiet one alone isn't rest.
class RestWatch {
public:
    RestWatch(Services& services, Matcher<CommandEntity> requests)
        : _services(services), _requests(services.contexts.command.GetGroup(requests)) {}

    /// Once in each update.
    int Count() {
        const bool isAtRest =
            _requests.IsEmpty() && IsQuiet(_services) && !_services.contexts.game.hasGameResult();
        return _updates = isAtRest ? _updates + 1 : 0;
    }
    void Restart() { _updates = 0; }

private:
    Services& _services;
    Group<CommandEntity>& _requests;
    int _updates = 0;
};

/// A rule that acts on a settled board only when it is quiet and the level isn't decided. Otherwise the board
/// will settle again.
class QuietRule : public SettledRule {
protected:
    using SettledRule::SettledRule;
    ~QuietRule() = default;

    virtual void OnQuiet() = 0;

private:
    void OnSettled() final {
        if (IsQuiet(_services) && !_services.contexts.game.hasGameResult()) OnQuiet();
    }
};

/// A rule that acts once for each move of the player, when that is over and the board quiet.
class MoveEndRule : public Rule<GameEntity> {
protected:
    explicit MoveEndRule(Services& services)
        : Rule(services, services.contexts.game,
               {Added(GameMatcher::MoveEnd), Removed(GameMatcher::Filling)}) {}
    ~MoveEndRule() = default;

    virtual void OnMoveEnd() = 0;
    /// Lets the rule act for this move when the next one ends, or a bonus.
    void PutOff() { --_seenMoves; }

private:
    bool Filter(const GameEntity&) const final { return true; }
    void Execute(const std::vector<GameEntity*>&) final {
        auto& game = _services.contexts.game;
        if (_seenMoves == _services.spentMoves || !game.isMoveEnd() || game.hasGameResult() ||
            !IsQuiet(_services))
            return;
        int end = game.moveEndEntity()->creationIndex();
        if (end == _seenEnd) return;
        _seenEnd = end;
        _seenMoves = _services.spentMoves;
        OnMoveEnd();
    }

    int _seenMoves = 0, _seenEnd = -1;
};

} // namespace Tallow::QuillEngine
