#include "data/resources/LivesUpdater.h"

#include "data/PlayerEvents.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Numbers.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

int LivesUpdater::CurrentTime() { return ServerTime::ToUnixTimeSeconds(); }

void LivesUpdater::Init() {
    if (_lifeChanges) Deinitialize();
    Log().Info(Format("Initialize Lives: {0}", PlayerProfile->Lives()));
    _currentSecondsLeft = 0;
    _fullRecoveryTime = PlayerProfile->GetProperty(GamePropertyNames::FullRecoveryTime);
    if (_fullRecoveryTime == 0) _fullRecoveryTime = CurrentTime();
    KeepInReach();
    _lifeChanges = PlayerProfile->OnLiveChangedEvent.Subscribe(Bind(this, &LivesUpdater::OnLifeChanged));

    if (PlayerProfile->IsMaxLives())
        Log().Info(Format("IsMaxLifes MaxLifeCount: {0}", PlayerProfile->MaxLifeCount()));
    else if (CurrentTime() < _fullRecoveryTime)
        Resume(CurrentTime());
    else
        RefillAll();
}

void LivesUpdater::RefillAll() {
    Log().Info(Format("Initialize LivesLeft: {0}, currentTime: {1}, _fullRecoveryTime: {2}, CurrentTime: {1}",
                      PlayerProfile->LivesLeft(), CurrentTime(), _fullRecoveryTime));
    OnLivesRefilled(PlayerProfile->LivesLeft());
}

void LivesUpdater::KeepInReach() {
    const int latest = ServerTime::In(PlayerProfile->LivesLeft() * PlayerProfile->RefillLifeTime());
    if (_fullRecoveryTime <= latest) return;
    _fullRecoveryTime = latest;
    SaveFullRecoveryTime();
}

void LivesUpdater::Resume(int now) {
    int interval = PlayerProfile->RefillLifeTime(), secondsToFull = _fullRecoveryTime - now;
    int livesToCome = (secondsToFull + interval - 1) / interval;
    int refilled = PlayerProfile->LivesLeft() - livesToCome;
    Log().Info(Format("Initialize totalTime: {0}, totalLivesToRecovery: {1}, LivesLeft: {2}, "
                      "refilledLives: {3}, RefillLifeTime: {4}",
                      secondsToFull, livesToCome, PlayerProfile->LivesLeft(), refilled, interval));
    if (refilled > 0) OnLivesRefilled(refilled);
    _currentSecondsLeft = secondsToFull - (livesToCome - 1) * interval;
    RunUpdater();
}

void LivesUpdater::Deinitialize() {
    Log().Info("Deinitialize");
    StopUpdater();
    _lifeChanges.End();
}

std::string LivesUpdater::TimeLeft() const {
    if (_currentSecondsLeft < 1) return "";
    return Format("{0:00}:{1:00}", _currentSecondsLeft / 60, _currentSecondsLeft % 60);
}

void LivesUpdater::RunUpdater() {
    Log().Info("RunUpdater");
    _lastUpdateTime = CurrentTime();
    if (!_ticks) _ticks = TimerManager->OnSecondTick.Subscribe(Bind(this, &LivesUpdater::OnSecondTick));
}

void LivesUpdater::StopUpdater() {
    Log().Info("StopUpdater");
    _ticks.End();
}

void LivesUpdater::OnSecondTick() {
    int now = CurrentTime();
    _currentSecondsLeft =
        std::min(_currentSecondsLeft - (now - _lastUpdateTime), PlayerProfile->RefillLifeTime());
    while (_currentSecondsLeft < 1 && !PlayerProfile->IsMaxLives())
        OnLivesRefilled(1); // a life for each interval gone
    _lastUpdateTime = now;
    OnTimerUpdated.Raise(PlayerProfile->IsMaxLives() ? "" : TimeLeft());
}

void LivesUpdater::OnLivesRefilled(int count) {
    Log().Info(
        Format("OnLivesRefilled count: {0}, Lives: {1}, _currentSecondsLeft: {2}, _fullRecoveryTime: {3}, "
               "CurrentTime: {4}",
               count, PlayerProfile->Lives(), _currentSecondsLeft, _fullRecoveryTime, CurrentTime()));
    PlayerProfile->AddLives(count, LifeTargetTypes::Timer);
    AnalyticsData& analytics = UserDataContainer->analyticsData;
    analytics.SetLivesAllGet(analytics.LivesAllGet() + count);
    EventsBus::Publish(LivesReceivedEvent{count, "byTimer"});
    if (PlayerProfile->IsMaxLives())
        BecomeFull();
    else
        _currentSecondsLeft += PlayerProfile->RefillLifeTime();
}

void LivesUpdater::BecomeFull() {
    _currentSecondsLeft = 0;
    _fullRecoveryTime = CurrentTime();
    SaveFullRecoveryTime();
    StopUpdater();
}

void LivesUpdater::OnLifeChanged(ResourceOperationTypes operation, int count, LifeTargetTypes target) {
    Log().Info(Format("OnLifeChanged operationType: {0}, count: {1}, targetType: {2}, Lives: {3}",
                      EnumName(operation), count, EnumName(target), PlayerProfile->Lives()));
    if (target == LifeTargetTypes::Timer) return; // its own
    if (operation == ResourceOperationTypes::Withdraw) OnWithdrawn(count);
    if (operation == ResourceOperationTypes::Add) OnAdded(count);
}

void LivesUpdater::OnWithdrawn(int count) {
    int interval = PlayerProfile->RefillLifeTime();
    // Where unlimited lives ended the countdown, others may be missing already.
    int startingNow = _ticks ? count : PlayerProfile->LivesLeft();
    _fullRecoveryTime = LimitedSum(std::max(_fullRecoveryTime, CurrentTime()), startingNow * interval);
    SaveFullRecoveryTime();
    if (_currentSecondsLeft > 0) return;
    _currentSecondsLeft = interval;
    RunUpdater();
}

void LivesUpdater::OnAdded(int count) {
    if (_ticks) OnSecondTick(); // the game may have slept since the last one
    if (PlayerProfile->IsMaxLives()) {
        BecomeFull();
        OnTimerUpdated.Raise("");
        return;
    }
    _fullRecoveryTime -= count * PlayerProfile->RefillLifeTime();
    SaveFullRecoveryTime();
    if (_fullRecoveryTime < CurrentTime())
        Log().Error(Format(
            "Withdraw _fullRecoveryTime < CurrentTime count: {0}, _fullRecoveryTime: {1}, CurrentTime: {2}",
            count, _fullRecoveryTime, CurrentTime()));
}

void LivesUpdater::SaveFullRecoveryTime() {
    auto text = [](int date) { return FormatDate(DateTimeExtensions::FromIntDate(date), "%F %T"); };
    Log().Info(Format("SaveFullRecoveryTime _fullRecoveryTime: {0}, CurrentTime: {1}",
                      text(_fullRecoveryTime), text(CurrentTime())));
    UserDataContainer->playerData.SetProperty(GamePropertyNames::FullRecoveryTime, _fullRecoveryTime);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

} // namespace Tallow
