#pragma once
#include "data/config/packs/NotificationsConfig.h"
#include "data/state/AbstractUserData.h"
#include "platform/core/Numbers.h"

namespace Tallow {

/// What a notification is about, and what the game does when it is opened from it.
struct NotificationData {
    NotificationType Type = NotificationType::Default;
    Tallow::ActionableType ActionableType = Tallow::ActionableType::None;
    int NotificationId = 0; // the scheduler's, once planned
    int GeneratorId = 0;
    std::string LocaleKey;
};
BOOST_DESCRIBE_STRUCT(NotificationData, (), (Type, ActionableType, NotificationId, GeneratorId, LocaleKey))

/// A notification planned for when the game is closed.
struct Notification {
    NotificationData Data;
    std::string Title, Message, TickerText;
    int AddSeconds = 0;
    bool IgnoreCorrection = false, IgnoreTimeRange = false, WithoutCorrection = false;
};
BOOST_DESCRIBE_STRUCT(Notification, (),
                      (Data, Title, Message, TickerText, AddSeconds, IgnoreCorrection, IgnoreTimeRange,
                       WithoutCorrection))

/// The planned notifications, and when the player was last asked to allow them.
class NotificationsData : public UserData<NotificationsData> {
public:
    const std::vector<Notification>& SceduledNotifications() const { return _sceduledNotifications; }
    int TimeEnableNotificationWindow() const { return _timeEnableNotificationWindow; }
    int SessionCounter() const { return _sessionCounter; }

    /// A session begins.
    void UpdateData() { Store(_sessionCounter, LimitedSum(_sessionCounter, 1)); }
    void ResetNotificationWindowData();
    void KeepInReach() override;
    void AddNotification(Notification notification);
    void ClearSceduledNotifications() { Store(_sceduledNotifications, std::vector<Notification>()); }

private:
    std::vector<Notification> _sceduledNotifications;
    int _timeEnableNotificationWindow = 0, _sessionCounter = 0;
    BOOST_DESCRIBE_CLASS(NotificationsData, (), (), (),
                         (_sceduledNotifications, _timeEnableNotificationWindow, _sessionCounter))
};

} // namespace Tallow
