#pragma once
#include "data/AnnouncedEventType.h"

namespace Tallow {

/// A controller of the town whose timed event can be announced before the player may take part.
class IAnnouncedEventController {
public:
    virtual ~IAnnouncedEventController() = default;
    virtual AnnouncedEventType GetAnnouncedEventType() const = 0;
    virtual void ShowLockedIcon() = 0;
};

} // namespace Tallow
