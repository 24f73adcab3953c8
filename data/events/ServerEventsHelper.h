#pragma once
#include "data/events/IEventsProvider.h"

namespace Tallow::ServerEventsHelper {

/// By ascending ids: the event after the current one while that runs, else the first that is yet to start.
const BaseServerEventData* GetNextEvent(const EventsSchedule& events, bool isEventStarted,
                                        int currentEventId);
/// Its start; the earliest of all times when there is none.
DateTime GetNextEventTime(const EventsSchedule& events, bool isEventStarted, int currentEventId);
/// From the smallest.
std::vector<int> SortedIds(const EventsSchedule& events);

} // namespace Tallow::ServerEventsHelper
