#pragma once
#include "analytics/notifications/NotificationAdapter.h"
#include "analytics/notifications/OneSignalController.h"
#include "data/state/ServicesMonoHolder.h"

namespace Tallow {

/// Owns the game's notifications. They exist only while the player is away: all are planned anew when he
/// leaves, and taken back when he returns.
class NotificationController : public SessionNotifications, public IDependent {
public:
    static constexpr const char* InitNotificationsKey = "firstTimeNotificationsInit";

    void OnInjected() override;
    /// At the start, for a player who has accepted notifications and keeps them on.
    void StartupInitialize();
    void Initialize();
    bool IsInitialized() const { return _isInitialized; }
    /// Whether `Initialize` has ever run on this device.
    bool InitForTheFirstTime() const;

    /// Both the player and his system allow them.
    bool IsNotificationEnabled() const override;
    bool IsSystemNotificationEnabled() const { return Adapter->IsSystemEnableNotifications(); }
    void EnableNotifications();
    /// Also takes back what is planned.
    void DisableNotifications();
    /// They are off, and the player was last asked long enough ago.
    bool IsTimeToAsk() const;

    /// A builder's error ends it, and then nothing is planned.
    void RestoreAllNotifications() override;
    void CheckAndClearNotifications() override;

private:
    static std::vector<Notification> Plan();
    void ClearScheduleNotifications();
    void SendAllNotifications(std::vector<Notification> notifications);
    NotificationsData& Saved() const { return UserDataContainer->notificationsData; }

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<NotificationAdapter> Adapter{this};
    Dependency<OneSignalController> Push{this};
    bool _isInitialized = false;
};

} // namespace Tallow
