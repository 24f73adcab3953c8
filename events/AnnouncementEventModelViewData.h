#pragma once
#include "data/AnnouncedEventType.h"

namespace Tallow {

/// What the window that announces an event is opened with.
struct AnnouncementEventModelViewData {
    Tallow::AnnouncedEventType AnnouncedEventType = Tallow::AnnouncedEventType::Cooking;
    int Level = 0; // at which the event opens
    bool IsFirstOpen = false;
};

} // namespace Tallow
