/*
 * Keeps the time and id of announced events in two maps, and answers 0 and -1 for a type that has
 * none.
 */
#include "data/state/sections/AnnouncementEventData.h"

namespace Tallow {

void AnnouncementEventData::AnnounceEvent(AnnouncedEventType type, int id, int time) {
    announcedEventsIds[int(type)] = id;
    Store(announcedEvents[int(type)], time);
}

void AnnouncementEventData::RemoveAnnounceEvent(AnnouncedEventType type) {
    // Both erases run before the test; joined directly by `||`, the second would be skipped
    // whenever the first succeeds.
    bool hadTime = announcedEvents.erase(int(type)), hadId = announcedEventsIds.erase(int(type));
    if (hadTime || hadId) Invalidate();
}

int AnnouncementEventData::GetAnnouncedEventTime(AnnouncedEventType type) const {
    return announcedEvents.ValueOr(int(type), 0);
}

int AnnouncementEventData::GetAnnouncedEventId(AnnouncedEventType type) const {
    return announcedEventsIds.ValueOr(int(type), -1);
}

bool AnnouncementEventData::AnnouncedEventIdExist(AnnouncedEventType type, int id) const {
    // Without `contains`, asking for id -1 would match a type that has none.
    return announcedEventsIds.contains(int(type)) && GetAnnouncedEventId(type) == id;
}

void AnnouncementEventData::FromJson(std::string_view data) {
    UserData::FromJson(data);
    Invalidate();
}

} // namespace Tallow
