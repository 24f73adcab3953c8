#pragma once
#include "analytics/LevelRecorders.h"
#include "analytics/events/AllAnalytics.h"

namespace Tallow {

/// What the analytics hear of a level while it runs, by the moment at which it happens. `seconds` count from
/// the level's set-up, a `step` is the number of the moves made.
class LevelAnalytics : public IDependent {
public:
    /// Before the engine tells anything.
    void InitializeRecorders();
    void OnSetUp(int seconds);

    void OnMove() { Matches->Move(); }
    void OnGoalCounted() { Matches->EffectiveMatch = true; }
    void OnChipRemoved(SlotType type, int step);
    void OnBonusUsed(BonusType type, int step);
    void OnShuffle(int moves) { Product->LogReshuffleEvent(moves, Levels->ReshuffleNumber()); }

    /// Won or lost.
    void OnDecided() { LogTutorialStep(TutorialReason::finish); }
    /// Before the progression moves on.
    void OnWon();
    /// The scene ends.
    void OnLeft(int seconds);

    void OnFocusGained() { Product->LogSessionStartCommonEvent("homescreen"); }
    void OnFocusLost(int seconds);

private:
    /// The first two levels are steps of the tutorial; those of the kitchen are not.
    bool IsTutorialLevel(int level) const;
    void LogTutorialStep(const char* reason);

    Dependency<AmplitudeEventsProvider> Product{this};
    Dependency<FacebookAnalyticsEventsProvider> Social{this};
    Dependency<AppsFlyerEventsProvider> Attribution{this};
    Dependency<AllAnalytics> All{this};
    Dependency<Match3LevelsLogger> Levels{this};
    Dependency<BoosterUseDataLogger> Boosters{this};
    Dependency<BonusUsedLogger> Bonuses{this};
    Dependency<LevelMatchesLogger> Matches{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    /// Its own copy: the next level's is announced before this scene ends. 0 until it is set up.
    int _level = 0;
};

} // namespace Tallow
