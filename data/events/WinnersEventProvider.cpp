/*
 * Turns wins into medals and decides whether the medal event runs. Update sets the started flag
 * from the player's level and the event's time. UpdateTempCount goes by that flag, so a win is
 * counted by the state at the last Update, not by the time of the win.
 */
#include "data/events/WinnersEventProvider.h"

#include "framework/core/ServerTime.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

WinnersEventProvider::WinnersEventProvider() : BaseGroupEventsDataProvider(Log()) {}

const WinnerEventData* WinnersEventProvider::Config() const {
    const GroupEvent* config = GroupEventsConfig();
    return config && config->winnerEvent ? &*config->winnerEvent : nullptr;
}

const WinnerEventData::WinnerEvent* WinnersEventProvider::CurrentWinnerEventConfig() const {
    return Config() ? Config()->events.TryGet(CurrentEventId()) : nullptr;
}

bool WinnersEventProvider::IsTimeActual() const {
    const auto* event = CurrentWinnerEventConfig();
    return CurrentEventId() != 0 && event && event->Covers(ServerTime::UtcNow());
}

int WinnersEventProvider::GetMedalValue(int levelAttempt) const {
    constexpr int Unconfigured = 100, AnyOtherTry = -1;
    // The entry of the exact try goes first, then the one under -1, then 100. With 30 for 0, 20
    // for 1 and 10 for -1, a win after four lost tries gives 10.
    if (Config() && !Config()->medals.empty())
        return Config()->medals.ValueOr(levelAttempt, Config()->medals.ValueOr(AnyOtherTry, Unconfigured));
    Log().Error(Config() ? "WinnerEventConfig.medals == null || WinnerEventConfig.medals.Count == 0"
                         : "WinnerEventConfig == null");
    return Unconfigured;
}

int WinnersEventProvider::GetMedalIndexByCount(int count) const {
    if (Config())
        for (const auto& [attempt, medals] : Config()->medals)
            if (medals == count) return attempt;
    return 0;
}

void WinnersEventProvider::UpdateTempCount(int levelAttempt) {
    if (IsEventStarted()) _tempCount += GetMedalValue(levelAttempt);
}

void WinnersEventProvider::Update() {
    // The flag is set before the return below, so that it is also cleared when there is no current
    // event.
    _isEventStarted = UserDataContainer->playerData.GetLevel() >= MinLevel() && IsTimeActual();
    if (CurrentEventId() == 0) return;
    const auto* event = CurrentWinnerEventConfig();
    if (!event) Log().Error(Format("Can't find config with event id {0}", CurrentEventId()));
    Log().Info(Format("Update _currentEventId: {0}, eventData: {1}, IsEventStarted: {2}", CurrentEventId(),
                      event ? ToJson(*event) : "", _isEventStarted));
}

} // namespace Tallow
