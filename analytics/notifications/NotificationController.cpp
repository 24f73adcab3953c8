/*
 * Plans the notifications, hands them to the adapter and keeps a record of each in the player's
 * data. The records hold the ids by which a later call cancels them, so the device's schedule and
 * the records are cleared and filled together. `_isInitialized` guards both planning and clearing:
 * `Initialize` sets it, and `DisableNotifications` resets it.
 */
#include "analytics/notifications/NotificationController.h"

#include "analytics/notifications/NotificationBuilders.h"
#include "analytics/notifications/NotificationSortManager.h"
#include "data/config/DataHolder.h"
#include "data/config/packs/DailyBonusConfig.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static std::shared_ptr<const NotificationsConfig> NotificationsPack() {
    auto config = DataHolder::Instance().TryGetData<NotificationsConfig>();
    if (!config) throw NotFoundError("Notifications config not found!");
    return config;
}

void NotificationController::OnInjected() { Log().Info("create notification adapter"); }

// ---- On and off ----

void NotificationController::StartupInitialize() {
    const GeneralData& general = UserDataContainer->generalData;
    // The first flag is set by `EnableNotifications`, so a player who has never switched them on
    // is left alone.
    if (!general.ActivateNotification() || general.IsDisableNotifications()) return;
    auto dailyBonus = DataHolder::Instance().TryGetData<DailyBonusConfig>();
    if (!dailyBonus) throw NotFoundError("DailyBonus config not found");
    // Below this level the adapter stays uninitialized, and `IsNotificationEnabled` is false
    // whatever the player's switch says.
    if (UserDataContainer->playerData.GetLevel() >= dailyBonus->ActivationLevel) Initialize();
}

void NotificationController::Initialize() {
    Log().Info("initialize adapter");
    Adapter->Initialize();
    // Runs again after `DisableNotifications`, which resets the flag. The adapter has a flag of
    // its own that stays set, so its handlers aren't subscribed twice.
    if (!std::exchange(_isInitialized, true)) Push->Init();
    // True when the mark is already stored, so the preferences are saved only the first time.
    if (InitForTheFirstTime()) return;
    Preferences::SetInt(InitNotificationsKey, 1);
    Guarded("Saving the preferences", [] { Preferences::Save(); });
}

bool NotificationController::InitForTheFirstTime() const {
    return Preferences::GetInt(InitNotificationsKey) == 1;
}

bool NotificationController::IsNotificationEnabled() const {
    return Adapter->IsEnableNotification() && Adapter->IsSystemEnableNotifications();
}

void NotificationController::EnableNotifications() {
    Initialize();
    Adapter->EnableNotifications();
    Push->Client.SetSubscription(true);
    // Lets `StartupInitialize` go ahead at the next start.
    UserDataContainer->generalData.SetActivateNotification(true);
}

void NotificationController::DisableNotifications() {
    Push->Client.SetSubscription(false);
    Adapter->DisableNotifications();
    // Changes the schedule in memory only. The call below also clears the records, and its `Save`
    // writes both changes to the file.
    Adapter->ClearNotifications();
    ClearScheduleNotifications();
    // Without this, `RestoreAllNotifications` would plan again for a player who has just switched
    // them off.
    _isInitialized = false;
}

bool NotificationController::IsTimeToAsk() const {
    auto config = NotificationsPack();
    int sinceAsked = ServerTime::ToUnixTimeSeconds() - Saved().TimeEnableNotificationWindow();
    // The time must be longer than the configured gap, while the number of sessions may equal its
    // limit: with a gap of 3600, exactly 3600 seconds is too soon and 3601 is enough.
    return !IsNotificationEnabled() && sinceAsked > config->TimeBetweenNotificationWindow &&
           Saved().SessionCounter() >= config->SessionsBetweenNotificationWindow;
}

// ---- The schedule ----

void NotificationController::RestoreAllNotifications() {
    Log().Info(Format("call restore : initialized - {0}", _isInitialized));
    if (!_isInitialized) return;
    // Must come before the new ones are sent, because it cancels whatever has a record. It also
    // precedes `Plan`, so if a builder throws, the old ones are already gone.
    ClearScheduleNotifications();
    SendAllNotifications(Plan());
}

void NotificationController::CheckAndClearNotifications() {
    if (!_isInitialized || !IsNotificationEnabled()) return;
    Adapter->ClearNotifications();
    ClearScheduleNotifications();
}

std::vector<Notification> NotificationController::Plan() {
    auto config = NotificationsPack();
    std::vector<Notification> plan;
    auto addAll = [&](const NotificationBuildersContainer::List& builders) {
        for (const auto& builder : builders) {
            // Fills in the builder's dependencies, which `BuildNotifications` reads.
            DIContainerShell::BuildUp(*builder);
            std::ranges::move(builder->BuildNotifications(*config), std::back_inserter(plan));
        }
    };
    addAll(NotificationBuildersContainer::CorrectableBuilders());
    // Sorted while the plan holds only the reminders. The news is added afterwards and keeps its
    // exact moments.
    NotificationSortManager::SortNotifications(plan);
    addAll(NotificationBuildersContainer::Builders());
    return plan;
}

void NotificationController::ClearScheduleNotifications() {
    // Needs the ids from the records, so the records are cleared only after this loop.
    for (const Notification& planned : Saved().SceduledNotifications())
        Adapter->CancelNotification(planned.Data.NotificationId);
    Saved().ClearSceduledNotifications();
    Adapter->Save();
}

void NotificationController::SendAllNotifications(std::vector<Notification> notifications) {
    for (Notification& notification : notifications) {
        // The id has to be in the data before the record is moved away on the next line. Without
        // it, neither a cancellation nor `OnReceived` would find the notification.
        notification.Data.NotificationId = Adapter->FireNotification(notification);
        Saved().AddNotification(std::move(notification));
    }
    // Once after the loop, so that the file is written a single time for the whole plan.
    Adapter->Save();
}

} // namespace Tallow
