#include "data/state/sections/AnnouncementEventData.h"

namespace Tallow {

void AnnouncementEventData::AnnounceEvent(AnnouncedEventType type, int id, int time) {
    announcedEventsIds[int(type)] = id;
    Store(announcedEvents[int(type)], time);
}

void AnnouncementEventData::RemoveAnnounceEvent(AnnouncedEventType type) {
    bool hadTime = announcedEvents.erase(int(type)), hadId = announcedEventsIds.erase(int(type));
    if (hadTime || hadId) Invalidate();
}

int AnnouncementEventData::GetAnnouncedEventTime(AnnouncedEventType type) const {
    const int* time = announcedEvents.TryGet(int(type));
    return time ? *time : 0;
}

int AnnouncementEventData::GetAnnouncedEventId(AnnouncedEventType type) const {
    const int* id = announcedEventsIds.TryGet(int(type));
    return id ? *id : -1;
}

bool AnnouncementEventData::AnnouncedEventIdExist(AnnouncedEventType type, int id) const {
    return announcedEventsIds.contains(int(type)) && GetAnnouncedEventId(type) == id;
}

void AnnouncementEventData::FromJson(std::string_view data) {
    UserData::FromJson(data);
    Invalidate();
}

} // namespace Tallow
