/*
 * Gives lives back over time from a single saved value, the moment at which all lives will be
 * full. Spending a life moves that moment later and gaining one moves it earlier, while the second
 * tick compares it with the clock, adds the lives that have come due and raises the timer text. No
 * count of elapsed intervals is kept, so time spent away from the game is made up at the next
 * update.
 */
#include "data/resources/LivesUpdater.h"

#include "data/PlayerEvents.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Numbers.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

int LivesUpdater::CurrentTime() { return ServerTime::ToUnixTimeSeconds(); }

void LivesUpdater::OnInjected() {
    _lifeChanges = PlayerProfile->OnLiveChangedEvent.Subscribe(Bind(this, &LivesUpdater::OnLifeChanged));
    _ticks = TimerManager->OnSecondTick.Subscribe(Bind(this, &LivesUpdater::Update));
}

void LivesUpdater::Init() {
    Log().Info(Format("Initialize Lives: {0}", PlayerProfile->Lives()));
    Update();
}

int LivesUpdater::FullRecoveryTime() const {
    return PlayerProfile->GetProperty(GamePropertyNames::FullRecoveryTime);
}

// The product is taken in 64 bits, as many lives times a long interval could overflow an int.
std::int64_t LivesUpdater::After(int lives, int start) const {
    return start + std::int64_t(lives) * PlayerProfile->RefillLifeTime();
}

std::int64_t LivesUpdater::SecondsToFull() const {
    return std::max<std::int64_t>(std::int64_t(FullRecoveryTime()) - CurrentTime(), 0);
}

std::string LivesUpdater::TimeLeft() const {
    const std::int64_t toFull = SecondsToFull();
    if (PlayerProfile->IsMaxLives() || toFull == 0) return "";
    // Taking 1 off before the remainder and adding it after shows a full interval as such: with
    // 1800 seconds a life, 3600 left gives "30:00" and not "00:00", and 1801 left gives "00:01".
    const auto left = int((toFull - 1) % PlayerProfile->RefillLifeTime()) + 1;
    return Format("{0:00}:{1:00}", left / 60, left % 60);
}

void LivesUpdater::Update() {
    if (ServerTime::IsAwaited()) return; // the town is already there, and the clock may still be wrong
    // Comes first, because a moment too far ahead would make the sum below hold back lives that
    // are due.
    KeepInReach();
    if (!PlayerProfile->IsMaxLives()) {
        const int interval = PlayerProfile->RefillLifeTime();
        // Rounded up, since a life still partly under way has not come yet: with 1800 seconds a
        // life, 2000 left means 2 to come, so of 3 missing lives 1 is added now.
        const std::int64_t toCome = (SecondsToFull() + interval - 1) / interval;
        if (toCome < PlayerProfile->LivesLeft()) OnLivesRefilled(int(PlayerProfile->LivesLeft() - toCome));
    }
    OnTimerUpdated.Raise(TimeLeft());
}

/// After the clock was set back, the saved moment may lie further ahead than the missing lives take.
void LivesUpdater::KeepInReach() {
    const std::int64_t latest = After(PlayerProfile->LivesLeft(), CurrentTime());
    if (FullRecoveryTime() > latest) SaveFullRecoveryTime(latest);
}

void LivesUpdater::OnLivesRefilled(int count) {
    Log().Info(Format("OnLivesRefilled count: {0}, Lives: {1}, _fullRecoveryTime: {2}, CurrentTime: {3}",
                      count, PlayerProfile->Lives(), FullRecoveryTime(), CurrentTime()));
    PlayerProfile->AddLives(count, LifeTargetTypes::Timer);
    AnalyticsData& analytics = UserDataContainer->analyticsData;
    analytics.SetLivesAllGet(LimitedSum(analytics.LivesAllGet(), count));
    EventsBus::Publish(LivesReceivedEvent{count, "byTimer"});
}

void LivesUpdater::OnLifeChanged(ResourceOperationTypes operation, int count, LifeTargetTypes target) {
    Log().Info(Format("OnLifeChanged operationType: {0}, count: {1}, targetType: {2}, Lives: {3}",
                      EnumName(operation), count, EnumName(target), PlayerProfile->Lives()));
    // Lives from the timer are already counted in the saved moment; moving it for them would count
    // them twice.
    if (target == LifeTargetTypes::Timer || operation == ResourceOperationTypes::None) return;
    const int now = CurrentTime();
    // Starting from now when the moment has passed gives a life lost at full lives its whole
    // interval; otherwise the new wait is added behind the one that is running.
    if (operation == ResourceOperationTypes::Withdraw)
        SaveFullRecoveryTime(After(count, std::max(FullRecoveryTime(), now)));
    else
        SaveFullRecoveryTime(PlayerProfile->IsMaxLives() ? now : After(-count, FullRecoveryTime()));
    Update();
}

void LivesUpdater::SaveFullRecoveryTime(std::int64_t date) {
    // Clamped while still in 64 bits, because the property holds an int and a larger value would
    // not survive the conversion.
    const auto moment = int(std::clamp<std::int64_t>(date, 0, std::numeric_limits<int>::max()));
    const auto text = [](int time) { return FormatDate(DateTimeExtensions::FromIntDate(time), "%F %T"); };
    Log().Info(Format("SaveFullRecoveryTime _fullRecoveryTime: {0}, CurrentTime: {1}", text(moment),
                      text(CurrentTime())));
    UserDataContainer->playerData.SetProperty(GamePropertyNames::FullRecoveryTime, moment);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

} // namespace Tallow
