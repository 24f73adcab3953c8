#pragma once
#include "framework/timers/TimerManager.h"
#include "server/calls/LifeCalls.h"
#include "server/sync/LivesProvider.h"

namespace Tallow {

/// Fetches the exchange of lives for the windows, at most once in half a minute. Each scene has its own.
class InboxDataProvider : public IDependent {
public:
    static constexpr int GetDataDelay = 30; // seconds

    /// What is held, when it is too soon or the call fails.
    Task<std::optional<LifeData>> GetInboxData();

private:
    void ResetGetDataDelay();

    Dependency<Tallow::TimerManager> TimerManager{this};
    Dependency<Tallow::LivesProvider> LivesProvider{this};
    Dependency<Tallow::LifeDataGetApi> LifeDataGetApi{this};
    int _currentSec = 0; // until the next call may leave
    Subscription _ticks;
};

} // namespace Tallow
