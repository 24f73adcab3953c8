#pragma once
#include "data/events/CookingEventProvider.h"

namespace Tallow {

/// When the current cooking event ends; long past without one.
inline DateTime EndOf(const CookingEventProvider& provider) {
    const auto event = provider.CurrentCookingEvent();
    return event ? event->end : DateTime();
}

} // namespace Tallow
