#pragma once
#include "analytics/notifications/LocalNotificationScheduler.h"
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"
#include "platform/core/Random.h"

namespace Tallow {

/// The game's way to the device's scheduler. It finds the saved record of a notification that the device
/// reports, and hands it to the launch.
class NotificationAdapter : public Trackable, public IDependent {
public:
    /// May be called again.
    void Initialize();

    /// The player's own switch; off before `Initialize`.
    bool IsEnableNotification() const;
    bool IsSystemEnableNotifications() const { return Scheduler->IsAllowed; }
    void EnableNotifications() { UserDataContainer->generalData.SetIsDisableNotifications(false); }
    void DisableNotifications() { UserDataContainer->generalData.SetIsDisableNotifications(true); }

    /// Gives the id that it goes by.
    int FireNotification(const Notification& notification);
    void CancelNotification(int id) { Scheduler->Cancel(id); }
    void ClearNotifications() { Scheduler->CancelAll(); }
    /// After a row of those three.
    void Save() { Scheduler->Save(); }

private:
    void OnClicked(const ScheduledNotification& notification);
    void OnReceived(const std::vector<ScheduledNotification>& notifications);

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<LocalNotificationScheduler> Scheduler{this};
    Subscription _clicks, _arrivals;
    bool _isInitialized = false;
    Random _random;
};

} // namespace Tallow
