#pragma once
#include "data/state/sections/NotificationsData.h"

namespace Tallow::NotificationSortManager {

/// The least time between two reminders.
inline constexpr int NotificationRangeSeconds = 14400;

/// Orders reminders by time, and puts off those that would come too soon after another or in the night,
/// unless their flags forbid it.
void SortNotifications(std::vector<Notification>& notifications);

} // namespace Tallow::NotificationSortManager
