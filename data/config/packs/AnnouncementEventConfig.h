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
};
BOOST_DESCRIBE_STRUCT(AnnouncementEventConfig, (), (announcedEvents))

} // namespace Tallow
