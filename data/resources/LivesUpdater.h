#pragma once
#include "data/resources/PlayerProfile.h"
#include "framework/timers/TimerManager.h"

namespace Tallow {

/// Gives back a life each refill time. What has come back follows from the clock and from what is saved, the
/// lives and the moment at which all will be there: nothing has to run meanwhile, neither the game nor a
/// countdown. No life takes longer than its time, also when the clock is set back.
class LivesUpdater : public Trackable, public IDependent {
public:
    /// Once a second, with the time until the next life as "12:34"; empty when no countdown is shown.
    Event<const std::string&> OnTimerUpdated;

    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::TimerManager> TimerManager{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    void OnInjected() override;
    /// Grants what has come back meanwhile. Each time the town opens.
    void Init();
    std::string TimeLeft() const;
    static int CurrentTime();

private:
    void Update();
    void KeepInReach();
    void OnLivesRefilled(int count);
    void OnLifeChanged(ResourceOperationTypes operation, int count, LifeTargetTypes target);

    int FullRecoveryTime() const;
    void SaveFullRecoveryTime(std::int64_t date);
    /// The date at which that many lives more will be there.
    std::int64_t After(int lives, int start) const;
    std::int64_t SecondsToFull() const;

    Subscription _lifeChanges, _ticks;
};

} // namespace Tallow
