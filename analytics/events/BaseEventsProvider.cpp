/*
 * Hands events to the analytics service for one network, with each overload guarded under the
 * event's name.
 */
#include "analytics/events/BaseEventsProvider.h"

#include "framework/core/DateTimeExtensions.h"

namespace Tallow {

void BaseEventsProvider::Send(const std::string& name) const {
    Guarded(name, [&] { AnalyticsService->SendEventFromNetwork(Network, name); });
}

void BaseEventsProvider::Send(const std::string& name, Parameters parameters) const {
    // The conversion selects the overload for EventParameters; passing the list itself would call
    // this same function again without end.
    Guarded(name, [&] { Send(name, EventParameters(parameters)); });
}

void BaseEventsProvider::Send(const std::string& name, const EventParameters& parameters) const {
    Guarded(name, [&] { AnalyticsService->SendEventFromNetwork(Network, name, parameters); });
}

// Taken in UTC, so the player's time zone does not shift it.
int BaseEventsProvider::ClientTime() { return DateTimeExtensions::ToIntDate(Clock::UtcNow()); }

} // namespace Tallow
