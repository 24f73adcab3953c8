/*
 * Switches parts of the running game that belong to no single window: connection, proxy, clock,
 * debug output, level events, notifications and test reports. The proxy, the server time and the
 * two level event groups are toggles that flip a shared flag and log its new state, so a second
 * click undoes the first. EnableDebugMode only sets its flag.
 */
#include "analytics/events/MilestoneEventsProviders.h"
#include "analytics/notifications/NotificationController.h"
#include "devtools/cheats/Cheats.h"
#include "framework/core/ServerTime.h"
#include "framework/logging/DebugActions.h"
#include "server/api/ConnectionReachability.h"
#include "server/transport/ProxyController.h"
#include "server/transport/SharedStaticData.h"
#include "town/events/LevelEventsCheat.h"

namespace Tallow::Cheats {

void InternetConnectionOnOff() { ConnectionReachability::ChangeInternetConnection(); }

void EnableProxy() {
    ProxyController::SetProxyEnabled(!ProxyController::ProxyEnabled());
    Log().Info(Format("Enable proxy = {0}\n", ProxyController::ProxyEnabled()));
}

void EnableServerTime() {
    // Has to be read before the flip, since the difference between the two clocks is what moves
    // the session start. With 1000 before and 1300 after, the start moves by 300, and the time
    // since then stays the same.
    const int before = ServerTime::ToUnixTimeSeconds();
    ServerTime::SetIsDisableServerTime(!ServerTime::IsDisableServerTime());
    Log().Info(Format("ServerTime isDisabled = {0}", ServerTime::IsDisableServerTime()));

    int& sessionStart = The<UserDataContainer>()->generalData.InitializeDateTime;
    sessionStart += ServerTime::ToUnixTimeSeconds() - before; // moves with the clock
    Log().Info("ServerTime = " + FormatDate(ServerTime::UtcNow(), "%Y-%m-%d %H:%M:%S"));
    // Splits the seconds into parts: 90061 gives 01d:01h:01m:01s.
    Log().Info(Format("InitializeDateTime = {0:D2}d:{1:D2}h:{2:D2}m:{3:D2}s", sessionStart / 86'400,
                      sessionStart / 3'600 % 24, sessionStart / 60 % 60, sessionStart % 60));
}

void EnableSoundDebug() { DebugActionsManager::Instance()->EnableDebug<SoundDebugAction>(); }

void EnableDebugMode() { SharedStaticData::DebugRateUsFlow = true; }

static void Flip(std::string_view group, bool& isSkipped) {
    isSkipped = !isSkipped;
    Log().Info(Format("Skip {0} group = {1}", group, isSkipped));
}

void DisableDefaultGroupEvent() { Flip("default", LevelEventsCheat::Instance()->IsDefaultGroupSkipped); }

void DisableCustomGroupEvent() { Flip("custom", LevelEventsCheat::Instance()->IsCustomGroupSkipped); }

void InitNotifications() {
    // Skips what is initialized already, while TestRestoreNotifications calls Initialize each
    // time.
    if (const auto notifications = The<NotificationController>(); !notifications->IsInitialized())
        notifications->Initialize();
}

void EnableNotification() { The<NotificationController>()->EnableNotifications(); }

void TestRestoreNotifications() {
    const auto notifications = The<NotificationController>();
    notifications->Initialize();
    notifications->RestoreAllNotifications();
}

// Nothing here catches it, so it leaves the menu's click handler as well.
void CrashReportThrowException() { throw Exception("test exception please ignore"); }

void AppsflyerTestEvent() { The<AppsFlyerEventsProvider>()->LogTestEvent(); }

} // namespace Tallow::Cheats
