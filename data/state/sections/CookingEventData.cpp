/*
 * Tracks each cooking event from start to finish in one map by event id. StartEvent has to come
 * first, as showing an event or setting its wish or awarded step changes nothing for an id without
 * an entry. An event may stand for another, its actual event, and FinishEvent then closes both.
 */
#include "data/state/sections/CookingEventData.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

// A second start only warns and keeps the progress already made. An actualEventId of 0 means that
// the event stands for no other.
void CookingEventData::StartEvent(int eventId, int actualEventId) {
    Log().Info(Format("StartEvent eventId: {0}", eventId));
    if (events.TryAdd(eventId, {.actualEventId = actualEventId})) return Invalidate();
    Log().Warn(Format("StartEvent eventId: {0} already persist !!!", eventId));
}

void CookingEventData::FinishEvent(int eventId) {
    Log().Info(Format("FinishEvent eventId: {0}", eventId));
    const CookingEventProgress* event = events.TryGet(eventId);
    if (!event) return Log().Error(Format("FinishEvent eventId: {0} not found !!!", eventId));
    // The id is copied out first because StartEvent may add an entry, after which the pointer
    // might no longer hold; that is why the entry is looked up again below. If event 7 stands for
    // 3, finishing 7 adds 3 when it is missing and marks both as finished.
    if (int actualId = event->actualEventId; actualId > 0) {
        StartEvent(actualId, 0);
        events[actualId].isFinished = 1;
    }
    Store(events[eventId].isFinished, 1);
}

bool CookingEventData::IsFinished(int eventId) const {
    const CookingEventProgress* event = events.TryGet(eventId);
    return event && event->isFinished == 1;
}

void CookingEventData::ShowEvent(int eventId) {
    Log().Info(Format("ShowEvent eventId: {0}", eventId));
    if (CookingEventProgress* event = events.TryGet(eventId)) return Store(event->isShown, 1);
    Log().Warn(Format("ShowEvent eventId: {0} not found !!!", eventId));
}

bool CookingEventData::IsShown(int eventId) const {
    if (const CookingEventProgress* event = events.TryGet(eventId)) return event->isShown == 1;
    Log().Warn(Format("IsShown eventId: {0}, Count: {1} not found !!!", eventId, events.size()));
    return true;
}

void CookingEventData::SetWishId(int eventId, int wishId) {
    if (CookingEventProgress* event = events.TryGet(eventId)) Store(event->wishId, wishId);
}

// A wishId of 0 means that none was chosen. A wish used by two events is listed twice.
std::vector<int> CookingEventData::GetUsedWishes() const {
    std::vector<int> wishes;
    for (const auto& [id, event] : events)
        if (event.wishId > 0) wishes.push_back(event.wishId);
    return wishes;
}

void CookingEventData::SetAwardedStep(int eventId, int step) {
    if (CookingEventProgress* event = events.TryGet(eventId)) Store(event->awardedStep, step);
}

int CookingEventData::GetAwardedStep(int eventId) const {
    const CookingEventProgress* event = events.TryGet(eventId);
    return event ? event->awardedStep : 0;
}

int CookingEventData::GetLastUnfinishedEvent() const {
    int last = 0;
    // There is no early exit, so the latest entry wins: with 4, 9 and 6 added in that order and 6
    // finished, the result is 9.
    for (const auto& [id, event] : events)
        if (event.isFinished == 0) last = id;
    return last;
}

bool CookingEventData::RemoteEvent(int eventId) {
    if (!events.erase(eventId)) return false;
    Invalidate();
    return true;
}

} // namespace Tallow
