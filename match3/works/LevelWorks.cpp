#include "match3/works/LevelWorks.h"

#include "framework/events/EventsBus.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/session/LevelEvents.h"
#include "platform/core/Clock.h"

namespace Tallow {

void GoalCompleteWork::Start() {
    _gameField.IterateGoal(_mode, _id);
    _isDone = true;
}

/// Cells whose creatures still have something to show.
bool EndGameWork::HasAwaitableCells() const {
    return GameFieldExtension::HasTopLayer(_gameField, CellType::Pig) ||
           GameFieldExtension::HasTopLayer(_gameField, CellType::Mole);
}

Task<> EndGameWork::End() {
    if (_gameField.InFinalFlow) { // a tester's win didn't wait for the board
        _isDone = true;
        co_return;
    }
    constexpr int Pause = 500;
    constexpr double MaxSeconds = 5; // the engine has decided: the panel can't hold up the end
    if (HasAwaitableCells()) co_await RealMilliseconds(Pause);
    _gameField.InFinalFlow = _isWon;
    double start = Clock::RealTime();
    while ((GoalsView->IsLocked() || (_isWon && !GoalsView->IsCompleted())) &&
           Clock::RealTime() - start < MaxSeconds)
        co_await RealMilliseconds(Pause);

    _gameField.OnUserAction();
    _isDone = true;
    EventsBus::Publish(
        LevelFinishedEvent{_isWon ? LevelFinishedEvent::Win : LevelFinishedEvent::Loose, _movesLeft});
}

} // namespace Tallow
