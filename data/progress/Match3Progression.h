#pragma once
#include "data/events/BoosterEventProvider.h"
#include "data/events/WinnersEventProvider.h"
#include "data/progress/GameScope.h"

namespace Tallow {

/// The player's place in a line of levels, and his attempts at the level he is at. Each change is saved.
class Match3ProgressionStrategy : public IDependent {
public:
    /// Of this run.
    int LevelsPlayedCount = 0;

    int GetLastLevel() const;
    int GetLastLevelAttempts() const;
    /// Whether the level was reached in this run.
    bool IsNewLevel() const { return _isNewLevel; }

    virtual void SetLevel(int level) = 0;
    /// Adds to the attempts; 0 sets them to 0.
    void UpdateLevelAttempts(int value);
    /// With the last move: the level's points in the competitions are his.
    virtual void OnLevelWon();
    /// The player moves on.
    virtual void OnLevelCompleted();
    void OnLevelFailed();

protected:
    /// The player's properties in which the line is kept.
    struct Keys {
        const char *Level, *Attempts, *PrevAttempts, *PrevTime;
    };
    explicit Match3ProgressionStrategy(Keys keys) : _keys(keys) {}

    PlayerData& Player() const { return UserDataContainer->playerData; }
    /// The player stands at the level, and has no past there.
    void Reset(int level);
    void JumpTo(int level);

private:
    void Save() { UserDataContainer->SaveData(UserDataContainer::OnlyChanged); }

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<BoosterEventProvider> BoosterEvent{this};

    const Keys _keys;
    bool _isNewLevel = false;
};

/// The main game.
class Match3Progression : public Match3ProgressionStrategy {
public:
    Match3Progression();
    void SetLevel(int level) override;
    void OnLevelWon() override;
    void OnLevelCompleted() override;

private:
    Dependency<WinnersEventProvider> WinnersEvent{this};
};

/// The steps of the cooking event.
class Match3EventProgression : public Match3ProgressionStrategy {
public:
    Match3EventProgression();
    void SetLevel(int level) override;
    /// Back to before the first step. Not saved by itself.
    void Clear() { Reset(0); }
};

/// The progression of the line of levels that is being played.
class Match3ProgressionWrapper : public GameScopeSwitch, public IDependent {
public:
    int GetLastLevel() const { return Strategy().GetLastLevel(); }
    int GetLastLevelAttempts() const { return Strategy().GetLastLevelAttempts(); }
    bool IsNewLevel() const { return Strategy().IsNewLevel(); }
    int LevelsPlayedCount() const { return Strategy().LevelsPlayedCount; }

    void SetLevel(int level) { Strategy().SetLevel(level); }
    void SetLevelsPlayedCount(int count) { Strategy().LevelsPlayedCount = std::max(count, 0); }
    void UpdateLevelAttempts(int value) { Strategy().UpdateLevelAttempts(value); }
    void OnLevelWon() { Strategy().OnLevelWon(); }
    void OnLevelCompleted() { Strategy().OnLevelCompleted(); }
    void OnLevelFailed() { Strategy().OnLevelFailed(); }
    /// In either scope.
    void ClearEvent() { CookingProgression->Clear(); }

private:
    Match3ProgressionStrategy& Strategy() const {
        return Selected<Match3ProgressionStrategy>(*MainProgression, *CookingProgression);
    }

    Dependency<Match3Progression> MainProgression{this};
    Dependency<Match3EventProgression> CookingProgression{this};
};

} // namespace Tallow
