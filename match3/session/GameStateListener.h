#pragma once
#include "match3/session/GameController.h"
#include "match3/session/GoalsView.h"
#include "match3/session/LevelEvents.h"

namespace Tallow {

/// Counts for the achievements and the end of a level what happened in it.
struct LevelStats {
    int AttemptMoves = 0; // left, as last reported
    bool MovesSpent = false;
    int RemovedSlots = 0, RemovedCells = 0;
};

/// Hears what the board engine tells, passes it to the panels, and runs the end of the level.
class GameStateListener : public Trackable, public IDependent {
public:
    void OnGameStarted();
    void Dispose();

    /// The level's moves with all that were added.
    int AllMoves() const { return _allMoves; }
    /// How many moves were made.
    int CurrentStep() const { return _allMoves - _stats.AttemptMoves; }
    const LevelStats& Stats() const { return _stats; }
    bool IsLevelFinished() const { return _isLevelFinished; }

private:
    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    Dependency<IGoalsViewDataProvider> GoalsViewDataProvider{this};
    Dependency<Match3ProgressionWrapper> Progression{this};

    void OnMove(int movesLeft);
    void OnSlotCollected(SlotType type, Index2D index);
    void OnLevelFinished(const LevelFinishedEvent& e);
    Task<> EndLevel(LevelFinishedEvent e);

    LevelStats _stats;
    int _allMoves = 0;
    bool _isLevelFinished = false;
    std::vector<Subscription> _events;
};

} // namespace Tallow
