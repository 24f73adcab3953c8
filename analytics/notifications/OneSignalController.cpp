/*
 * Ties the events of a push client to handlers that write them to the log. Init subscribes the
 * handlers and then starts the client with the app's id from the service settings; the start
 * itself only logs its options. SetSubscription is what raises an event here, and
 * HandleSubscriptionChanged answers it.
 */
#include "analytics/notifications/OneSignalController.h"

#include "framework/logging/ServiceSettings.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void PushClient::Start(const Options& options) {
    Log().Info(
        Format("Push client started for {0}: verbose {1}, alerts {2}, waits for consent {3}, in focus {4}",
               options.AppId, options.IsLogVerbose, options.ShowsAlerts, options.RequiresConsent,
               EnumName(options.InFocusDisplay)));
}

void PushClient::SetSubscription(bool isSubscribed) {
    // The exchange stores the new value and gives the old one, so listeners already see the new
    // state and hear only of changes: from the initial false, a first true raises the event, a
    // second one doesn't.
    if (std::exchange(_subscription.subscribed, isSubscribed) != isSubscribed)
        SubscriptionChanged.Raise(_subscription);
}

static void LogPushData(std::string_view handler, const PushMessage& message) {
    // Without additional data the body is left out; both callers have logged it already.
    Log().Info(message.AdditionalData ? Format("[{0}] message {1}, additionalData: {2}", handler,
                                               message.Body, PrintJson(*message.AdditionalData))
                                      : Format("[{0}] Additional Data == null", handler));
}

static void HandleNotificationReceived(const PushMessage& message) {
    Log().Info("HandleNotificationReceived: " + message.Body);
    Log().Info(Format("displayType: {0}", EnumName(message.Display)));
    LogPushData("HandleNotificationReceived", message);
}

static void HandleNotificationOpened(const PushMessage& message) {
    Log().Info("HandleNotificationOpened: " + message.Body);
    LogPushData("HandleNotificationOpened", message);
}

static void HandlePermissionChanged(PushPermission from, PushPermission to) {
    Log().Info(Format("PERMISSION stateChanges.from.status: {0}", EnumName(from)));
    Log().Info(Format("PERMISSION stateChanges.to.status: {0}", EnumName(to)));
}

// The event carries only the new state, so no earlier one can be logged as it is for the
// permission.
static void HandleSubscriptionChanged(const PushSubscription& to) {
    Log().Info(Format("SUBSCRIPTION stateChanges: {0}", ToJson(to)));
    Log().Info("SUBSCRIPTION stateChanges.to.userId: " + to.userId);
    Log().Info(Format("SUBSCRIPTION stateChanges.to.subscribed: {0}", to.subscribed));
}

void OneSignalController::Init() {
    Log().Info("Init");
    // Lets go of the subscriptions of an earlier call, or each event would be logged twice after a
    // second one.
    _events.clear();
    _events.push_back(Client.Received.Subscribe(HandleNotificationReceived));
    _events.push_back(Client.Opened.Subscribe(HandleNotificationOpened));
    _events.push_back(Client.PermissionChanged.Subscribe(HandlePermissionChanged));
    _events.push_back(Client.SubscriptionChanged.Subscribe(HandleSubscriptionChanged));
    // Comes last, so that the handlers are there for whatever the start may raise. Left to their
    // defaults, the options would show alerts and wait for consent.
    Client.Start({.AppId = ServiceSettings::Read().PushAppId,
                  .IsLogVerbose = true,
                  .ShowsAlerts = false,
                  .RequiresConsent = false,
                  .InFocusDisplay = PushDisplayType::Notification});
}

} // namespace Tallow
