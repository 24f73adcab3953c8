/*
 * Connects the scheduler's events to the saved records of the notifications. On the way out,
 * `FireNotification` gives a notification an id, which its caller stores in the record. On the way
 * back, `OnReceived` looks that id up and passes the record's data to the launch.
 */
#include "analytics/notifications/NotificationAdapter.h"

#include "analytics/notifications/NotificationLaunch.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void NotificationAdapter::Initialize() {
    // The handlers must be in place before `Scheduler->Initialize`, which raises both events for
    // the notification that opened the game and then forgets it. The flag keeps a second call from
    // subscribing again.
    if (!std::exchange(_isInitialized, true)) {
        _clicks = Scheduler->Clicked.Subscribe(Bind(this, &NotificationAdapter::OnClicked));
        _arrivals = Scheduler->Received.Subscribe(Bind(this, &NotificationAdapter::OnReceived));
    }
    Scheduler->Initialize();
    Log().Info(Format("Initialize IsSystemEnableNotifications: {0}, IsEnableNotification: {1}",
                      IsSystemEnableNotifications(), IsEnableNotification()));
}

bool NotificationAdapter::IsEnableNotification() const {
    return _isInitialized && !UserDataContainer->generalData.IsDisableNotifications();
}

int NotificationAdapter::FireNotification(const Notification& notification) {
    int id = _random.Next(std::numeric_limits<int>::max());
    Scheduler->Schedule(id, notification.AddSeconds, notification.Title, notification.Message);
    return id;
}

// Only logs. The launch belongs to `OnReceived`, which the scheduler raises right after this for
// the same notification.
void NotificationAdapter::OnClicked(const ScheduledNotification& notification) {
    Log().Info(Format("request.Identifier: {0}", notification.Id));
    Log().Info("User has opened the local notification request with info: " + notification.Text);
}

void NotificationAdapter::OnReceived(const std::vector<ScheduledNotification>& notifications) {
    const auto& saved = UserDataContainer->notificationsData.SceduledNotifications();
    for (const ScheduledNotification& received : notifications) {
        Log().Info(Format("{0} received/triggered\nnotification id = {1}", received.Text, received.Id));
        auto record =
            std::ranges::find(saved, received.Id, [](auto& one) { return one.Data.NotificationId; });
        // Without a saved record there is no data to launch with, so the notification is only
        // logged. Records must therefore not be cleared before `Initialize` has reported the
        // opening one.
        if (record == saved.end()) continue;
        Log().Info(Format("{0} notification data title\nnotification id = {1}", record->Data.LocaleKey,
                          received.Id));
        NotificationRunController::RunApplication(record->Data);
    }
}

} // namespace Tallow
