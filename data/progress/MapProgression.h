#pragma once
#include "data/progress/Match3Progression.h"
#include "data/resources/IMapProgression.h"

namespace Tallow {

/// The level at which one of the maps stands. It changes only when that map is loaded; 0 before.
class MapProgressionStrategy : public IMapProgression, public IDependent {
public:
    void OnMapLoaded();
    int GetCurrentLevel() const override { return _currentLevel; }
    bool IsNewLevelOpened() const override { return _newLevelOpened; }

protected:
    /// `openedLevelKey`: the player's property that holds the level he last saw this map at.
    explicit MapProgressionStrategy(const char* openedLevelKey) : _openedLevelKey(openedLevelKey) {}

private:
    Dependency<Match3ProgressionWrapper> Match3Progression{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    const char* _openedLevelKey;
    int _currentLevel = 0;
    bool _newLevelOpened = false;
};

/// The town's.
class MapProgression : public MapProgressionStrategy {
public:
    MapProgression() : MapProgressionStrategy(GamePropertyNames::LastPlayerOpenedLevel) {}
};

/// The kitchen's.
class EventProgression : public MapProgressionStrategy {
public:
    EventProgression() : MapProgressionStrategy(GamePropertyNames::LastPlayerOpenedEventLevel) {}
};

/// The level of the map that is shown.
class MapProgressionWrapper : public IMapProgression, public GameScopeSwitch, public IDependent {
public:
    /// After the scopes are set, the one of `Match3ProgressionWrapper` too.
    void OnMapLoaded() { Strategy().OnMapLoaded(); }
    int GetCurrentLevel() const override { return Strategy().GetCurrentLevel(); }
    bool IsNewLevelOpened() const override { return Strategy().IsNewLevelOpened(); }

private:
    MapProgressionStrategy& Strategy() const { return Selected<MapProgressionStrategy>(*Town, *Kitchen); }

    Dependency<MapProgression> Town{this};
    Dependency<EventProgression> Kitchen{this};
};

} // namespace Tallow
