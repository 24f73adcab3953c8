#pragma once
#include "data/AnnouncedEventType.h"

namespace Tallow {

/// What the window that announces an event is opened with.
struct AnnouncementEventModelViewData {
    Tallow::AnnouncedEventType AnnouncedEventType = Tallow::AnnouncedEventType::Cooking;
    /// From which the player can take part.
    int Level = 0;
    /// The town tells him of it; else he has tapped its locked icon.
    bool IsFirstOpen = false;
};

} // namespace Tallow
