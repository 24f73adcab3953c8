#pragma once
#include "data/AnnouncedEventType.h"
#include "platform/core/Json.h"

namespace Tallow {

struct AnnouncedEvent {
    AnnouncedEventType type = AnnouncedEventType::Cooking;
    std::string icon;
    int level = 0; // of the player, from which it is announced
};
BOOST_DESCRIBE_STRUCT(AnnouncedEvent, (), (type, icon, level))

/// How events are announced to players who are not far enough for them, one entry a type.
struct AnnouncementEventConfig {
    std::vector<AnnouncedEvent> announcedEvents;

    /// Empty for a type without an entry.
    std::string GetIconName(AnnouncedEventType type) const { return EntryOf(type).icon; }
    /// A type without an entry is never announced.
    int GetMinEventLevel(AnnouncedEventType type) const { return EntryOf(type).level; }

private:
    AnnouncedEvent EntryOf(AnnouncedEventType type) const {
        const auto entry = std::ranges::find(announcedEvents, type, &AnnouncedEvent::type);
        return entry != announcedEvents.end() ? *entry
                                              : AnnouncedEvent{type, "", std::numeric_limits<int>::max()};
    }
};
BOOST_DESCRIBE_STRUCT(AnnouncementEventConfig, (), (announcedEvents))

} // namespace Tallow
