/*
 * Finds the event that follows in a schedule, going by ascending ids and not by start times.
 */
#include "data/events/ServerEventsHelper.h"

#include "framework/core/ServerTime.h"

namespace Tallow {

std::vector<int> ServerEventsHelper::SortedIds(const EventsSchedule& events) {
    std::vector<int> ids;
    for (const auto& [id, event] : events) ids.push_back(id);
    // The schedule is in the order of the configuration, so the ids have to be sorted here.
    std::sort(ids.begin(), ids.end());
    return ids;
}

const BaseServerEventData* ServerEventsHelper::GetNextEvent(const EventsSchedule& events, bool isEventStarted,
                                                            int currentEventId) {
    for (int id : SortedIds(events)) {
        const BaseServerEventData& event = events.at(id);
        // When the current event has left the schedule, the smallest id is next.
        bool isNext = isEventStarted ? id > currentEventId || !events.contains(currentEventId)
                                     : event.start > ServerTime::UtcNow();
        // The pointer leads into the caller's schedule and is valid only as long as that lives.
        if (isNext) return &event;
    }
    return nullptr;
}

DateTime ServerEventsHelper::GetNextEventTime(const EventsSchedule& events, bool isEventStarted,
                                              int currentEventId) {
    const BaseServerEventData* next = GetNextEvent(events, isEventStarted, currentEventId);
    return next ? next->start : DateTime::min();
}

} // namespace Tallow
