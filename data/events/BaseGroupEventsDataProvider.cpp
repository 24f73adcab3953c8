/*
 * Finds the running group event and keeps the player's counts for it. What is won moves in two
 * steps: KeepTempCount adds the temporary count to the won count, and UpdateCurrentCount adds that
 * to the current count.
 */
#include "data/events/BaseGroupEventsDataProvider.h"

#include "framework/core/ServerTime.h"
#include "platform/core/Numbers.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

const GroupEvent* BaseGroupEventsDataProvider::GroupEventsConfig() const {
    const auto& data = ServerConfigProvider->ServerConfig().data;
    // Null while the server configuration has no data or no group event.
    return data && data->groupEvent ? &*data->groupEvent : nullptr;
}

int BaseGroupEventsDataProvider::MinLevel() const { return Rules() ? Rules()->minLevel : NeverOpens; }

int BaseGroupEventsDataProvider::GetActiveEventId() const {
    DateTime now = ServerTime::UtcNow();
    // Both ends are excluded, and if events overlap, the first in the list is taken; -1 means that
    // none is running.
    for (const auto& [id, event] : Events())
        if (event.start < now && now < event.end) return id;
    return -1;
}

DateTime BaseGroupEventsDataProvider::EndTime() const {
    // An unknown event ends right now, so no time is left for it.
    return Events().ValueOr(CurrentEventId(), {.end = ServerTime::UtcNow()}).end;
}

void BaseGroupEventsDataProvider::SetCurrentEventId(int id) {
    if (id == CurrentEventId()) return;
    EventUserData().SetCurrentEventId(id);
    _log.Info(Format("set CurrentEventId {0}", id));
    Update();
}

void BaseGroupEventsDataProvider::SetCurrentCount(int count) {
    EventUserData().SetCurrentCount(count);
    _log.Info(Format("set CurrentCount: {0}", count));
}

void BaseGroupEventsDataProvider::SetStartLevelFinished(int value) {
    // Once it is 1, it stays so until Clear.
    if (!IsEventStarted() || StartLevelFinished() == 1) return;
    EventUserData().SetStartLevelFinished(value);
    _log.Info(Format("Set StartLevelFinished: {0}", value));
}

void BaseGroupEventsDataProvider::KeepTempCount() {
    if (TempCount() > 0) EventUserData().SetWonCount(LimitedSum(WonCount(), TempCount()));
    ClearTempCount();
}

void BaseGroupEventsDataProvider::UpdateCurrentCount() {
    SetCurrentCount(LimitedSum(CurrentCount(), WonCount()));
    // Emptied, so that the same winnings aren't added twice: 10 and 5 won make 15, and a second
    // call leaves 15.
    EventUserData().SetWonCount(0);
}

void BaseGroupEventsDataProvider::Clear() {
    ClearTempCount();
    EventUserData().SetWonCount(0);
    ClearCurrentCount();
    EventUserData().SetStartLevelFinished(0);
    EventUserData().SetJoiningCount(0); // its event stays: if he is found to have joined, the lives are his
}

} // namespace Tallow
