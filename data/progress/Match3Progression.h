#pragma once
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// The player's place in a line of levels, and his attempts at the level he is at. Each change is saved.
class IMatch3ProgressionStrategy {
public:
    virtual ~IMatch3ProgressionStrategy() = default;
    /// Of this run.
    int LevelsPlayedCount = 0;

    virtual int GetLastLevel() const = 0;
    virtual void OnLevelCompleted() = 0;
    virtual void OnLevelFailed() = 0;
    virtual int GetLastLevelAttempts() const = 0;
    /// Whether the level was reached in this run.
    virtual bool IsNewLevel() const = 0;
    virtual void SetLevel(int level) = 0;
    /// Adds to the attempts; 0 sets them to 0.
    virtual void UpdateLevelAttempts(int value) = 0;
};

/// The main game.
class Match3Progression : public IMatch3ProgressionStrategy, public IDependent {
public:
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    int GetLastLevel() const override;
    void OnLevelCompleted() override;
    void OnLevelFailed() override;
    int GetLastLevelAttempts() const override;
    bool IsNewLevel() const override { return _isNewLevel; }
    void SetLevel(int level) override;
    void UpdateLevelAttempts(int value) override;

private:
    PlayerData& Player() const { return UserDataContainer->playerData; }
    void Save() { UserDataContainer->SaveData(UserDataContainer::OnlyChanged); }
    bool _isNewLevel = false;
};

/// The progression of the line of levels that is being played.
class Match3ProgressionWrapper : public IDependent {
public:
    int GetLastLevel() const { return Strategy().GetLastLevel(); }
    int GetLastLevelAttempts() const { return Strategy().GetLastLevelAttempts(); }
    bool IsNewLevel() const { return Strategy().IsNewLevel(); }
    int LevelsPlayedCount() const { return Strategy().LevelsPlayedCount; }

    void SetLevel(int level) { Strategy().SetLevel(level); }
    void SetLevelsPlayedCount(int count) { Strategy().LevelsPlayedCount = std::max(count, 0); }
    void UpdateLevelAttempts(int value) { Strategy().UpdateLevelAttempts(value); }
    void OnLevelCompleted() { Strategy().OnLevelCompleted(); }
    void OnLevelFailed() { Strategy().OnLevelFailed(); }

private:
    Dependency<Match3Progression> MainProgression{this};
    IMatch3ProgressionStrategy& Strategy() const { return *MainProgression; }
};

} // namespace Tallow
