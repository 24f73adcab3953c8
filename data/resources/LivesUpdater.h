#pragma once
#include "data/resources/PlayerProfile.h"
#include "framework/timers/TimerManager.h"

namespace Tallow {

/// Gives back a life each refill time, also for the time in which the game was closed: only the moment at
/// which all lives will be back is saved. No life takes longer than that, also when the clock is set back.
class LivesUpdater : public Trackable, public IDependent {
public:
    /// Once a second, with the time until the next life as "12:34"; empty when no countdown is shown.
    Event<const std::string&> OnTimerUpdated;

    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::TimerManager> TimerManager{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    /// Grants what has come back meanwhile. Each time the town opens.
    void Init();
    void Deinitialize();
    std::string TimeLeft() const;
    static int CurrentTime();

private:
    /// After the clock was set back, the saved moment may lie further ahead than the missing lives take.
    void KeepInReach();
    void Resume(int now);
    void RefillAll();
    void RunUpdater();
    void StopUpdater();
    void OnSecondTick();
    void OnLivesRefilled(int count);
    void OnLifeChanged(ResourceOperationTypes operation, int count, LifeTargetTypes target);
    void OnWithdrawn(int count);
    void OnAdded(int count);
    void BecomeFull();
    void SaveFullRecoveryTime();

    int _lastUpdateTime = 0;
    int _currentSecondsLeft = 0; // until the next life; 0 while nothing is refilled
    int _fullRecoveryTime = 0;
    Subscription _lifeChanges, _ticks;
};

} // namespace Tallow
