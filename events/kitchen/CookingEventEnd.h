#pragma once
#include "data/events/CookingEventProvider.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// As whose gift the awards of the event are known.
inline std::string AwardSourceOf(const CookingEventProvider& provider) {
    return Format("cookingEvent_{0}", provider.CurrentEventId());
}

/// Opens the event's last window, unless it was there or is. Both the icon and the visit look for the end.
/// One that a loading screen would hide waits for the next visit.
void SayFarewell(const CookingEventProvider& provider, IOpenWindowCommand& windows);

} // namespace Tallow
