/*
 * Stores when each type of event was announced and with which id, in two maps keyed by the type's
 * number; a type counts as announced when it has a time.
 */
#pragma once
#include "data/AnnouncedEventType.h"
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// Which timed events were announced to the player, and when.
class AnnouncementEventData : public UserData<AnnouncementEventData> {
public:
    void AnnounceEvent(AnnouncedEventType type, int id, int time);
    // Leaves the id alone. For a type without a time it makes the entry, so `IsAnnouncedEvent`
    // turns true even if no id is known.
    void UpdateAnnounceEventTime(AnnouncedEventType type, int time) {
        Store(announcedEvents[int(type)], time);
    }
    void RemoveAnnounceEvent(AnnouncedEventType type);
    bool IsAnnouncedEvent(AnnouncedEventType type) const { return announcedEvents.contains(int(type)); }
    int GetAnnouncedEventTime(AnnouncedEventType type) const;
    /// -1 when there is none.
    int GetAnnouncedEventId(AnnouncedEventType type) const;
    bool AnnouncedEventIdExist(AnnouncedEventType type, int id) const;
    void FromJson(std::string_view data) override;

private:
    OrderedMap<int, int> announcedEvents, announcedEventsIds;
    BOOST_DESCRIBE_CLASS(AnnouncementEventData, (), (), (), (announcedEvents, announcedEventsIds))
};

} // namespace Tallow
