#pragma once
#include "match3/session/hud/GoalsView.h"
#include "match3/works/IFieldWork.h"

/// The works that mark a level's progress and its end.
namespace Tallow {

/// The icon of a goal counts one.
class GoalCompleteWork : public BaseFieldWork {
public:
    GoalCompleteWork(IGameWorkedGameFieldView& field, const QuillEngine::GoalCompleteCommand& command)
        : BaseFieldWork(field), _mode(command.Mode), _id(command.Id) {}
    void Start() override;

private:
    GameMode _mode;
    int _id;
};

/// The level is over. Once the board and the goal panel have settled, everyone is told.
class EndGameWork : public BaseFieldWork {
public:
    EndGameWork(IGameWorkedGameFieldView& field, const QuillEngine::EndGameCommand& command)
        : BaseFieldWork(field), _isWon(command.Result == QuillEngine::GameResult::Win),
          _movesLeft(command.MovesLeft) {}
    void Start() override { Run(End()); }

private:
    Task<> End();
    bool HasAwaitableCells() const;

    Dependency<Tallow::GoalsView> GoalsView{this};
    bool _isWon;
    int _movesLeft;
};

} // namespace Tallow
