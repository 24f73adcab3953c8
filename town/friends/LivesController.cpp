/*
 * Ties the exchange of lives to the connection, the login, new data and the clock. OnInitialize
 * subscribes to their events, and OnStart covers a login that was there before. Loading friends or
 * a timer update starts the second tick, which begins a new day when the server's has ended;
 * logout and disposal stop it.
 */
#include "town/friends/LivesController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

void LivesController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    const auto on = [this](auto& event, auto answer) { _subscriptions.push_back(event.Subscribe(answer)); };
    on(ConnectionReachability::OnConnectionChanged,
       [this](bool isOnline) { Tasks().Run(OnConnectionChanged(isOnline)); });
    on(FbDecorator->OnLogin, [this] { Tasks().Run(GetFriendsData()); });
    on(FbDecorator->OnLogout, [this] { _ticks.End(); });
    on(LivesProvider->OnTimerUpdate, Bind(this, &LivesController::OnTimerUpdate));
    on(LivesProvider->OnDataUpdate, Bind(this, &LivesController::OnDataUpdate));
}

void LivesController::OnStart() {
    LivesExchange->ReceiveLateLives();
    if (ConnectionReachability::InternetConnectionOn() && FbDecorator->IsLoggedIn())
        Tasks().Run(GetFriendsData());
}

void LivesController::OnDispose() {
    _subscriptions.clear();
    _ticks.End();
}

Task<> LivesController::GetFriendsData() {
    co_await FriendsProvider->Load();
    OnTimerUpdate();
}

Task<> LivesController::OnConnectionChanged(bool isOnline) {
    // Fetches only if no life data is held; what is there already isn't replaced on a reconnect.
    if (!isOnline || !FbDecorator->IsLoggedIn() || LivesProvider->LifeData()) co_return;
    const LifeDataGetResponse response = co_await LifeDataGetApi->Execute();
    LivesProvider->SetLivesData(response.life, response.time);
}

void LivesController::OnDataUpdate() {
    LivesProvider->DropOtherDays();
    LivesExchange->ReceiveLateLives();
}

void LivesController::OnTimerUpdate() {
    // The new subscription takes the place of the old one, so repeated updates don't make the tick
    // run twice a second.
    _ticks = TimerManager->OnSecondTick.Subscribe(Bind(this, &LivesController::OnTick));
}

void LivesController::OnTick() {
    const std::optional<TimeData>& day = LivesProvider->TimeData();
    // The day's end is counted from the moment the server gave: with time 1000 and 500 seconds to
    // go, the new day begins at 1500. Without time data nothing happens.
    if (day && ServerTime::ToUnixTimeSeconds() >= day->time + day->secondsToNextDay)
        LivesProvider->SetNewDay();
}

} // namespace Tallow
