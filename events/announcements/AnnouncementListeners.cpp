/*
 * Answers whether an event is running that the player's level is still too low for, from the
 * provider's minimum level, active id and schedule; an empty answer means nothing to announce.
 */
#include "events/announcements/AnnouncementListeners.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

void BaseAnnouncementListener::Initialize() { DIContainerShell::BuildUp(*this); }

std::optional<AnnouncementEvent::AnnouncementEventData>
BaseAnnouncementListener::TryGetAnnouncementEvent() const {
    const IEventsProvider& provider = EventsProvider();
    // With a minimum of 16, level 15 gets an announcement and level 16 none.
    if (UserData->playerData.GetLevel() >= provider.MinLevel()) return std::nullopt;
    const int id = provider.GetActiveEventId();
    const EventsSchedule events = provider.Events();
    if (!events.contains(id)) return std::nullopt;
    const int end = DateTimeExtensions::ToIntDate(events.at(id).end);
    if (end < ServerTime::ToUnixTimeSeconds()) return std::nullopt;
    return {{provider.MinLevel(), end, id}};
}

} // namespace Tallow
