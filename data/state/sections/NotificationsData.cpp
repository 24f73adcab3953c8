/*
 * Changes the planned notifications and the time and session count of the window that asks for
 * them.
 */
#include "data/state/sections/NotificationsData.h"

#include "framework/core/ServerTime.h"

namespace Tallow {

void NotificationsData::ResetNotificationWindowData() {
    _timeEnableNotificationWindow = ServerTime::ToUnixTimeSeconds();
    // UpdateData counts up from here again, so the count is of sessions since that time.
    _sessionCounter = 0;
    Invalidate();
}

void NotificationsData::KeepInReach() {
    Limit(_timeEnableNotificationWindow, ServerTime::ToUnixTimeSeconds());
}

void NotificationsData::AddNotification(Notification notification) {
    _sceduledNotifications.push_back(std::move(notification));
    Invalidate();
}

} // namespace Tallow
