#pragma once
#include "framework/controllers/BaseController.h"
#include "framework/timers/TimerManager.h"
#include "town/friends/LivesExchange.h"

namespace Tallow {

/// Holds the exchange of lives to the server's day, and fetches friends and state as soon as they can be had.
class LivesController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override;

    Task<> GetFriendsData();
    Task<> OnConnectionChanged(bool isOnline);
    void OnDataUpdate();
    void OnTimerUpdate();
    void OnTick();

    Dependency<Tallow::FbDecorator> FbDecorator{this};
    Dependency<Tallow::FriendsProvider> FriendsProvider{this};
    Dependency<Tallow::LifeDataGetApi> LifeDataGetApi{this};
    Dependency<Tallow::LivesProvider> LivesProvider{this};
    Dependency<Tallow::LivesExchange> LivesExchange{this};
    Dependency<Tallow::TimerManager> TimerManager{this};
    std::vector<Subscription> _subscriptions;
    Subscription _ticks;
};

} // namespace Tallow
