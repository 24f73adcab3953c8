/*
 * Wires the analytics and notification classes into the dependency container. `Build` calls four
 * helpers, one for each group: the network clients with the service that routes to them, the event
 * catalogues with the session counters, the providers of user properties, and the notifications. A
 * registration with a lambda makes nothing of its own but passes the request on to another
 * registered type.
 */
#include "analytics/AnalyticsModule.h"

#include "analytics/PlayerEventsReporter.h"
#include "analytics/networks/Adapters.h"
#include "analytics/networks/FileClients.h"
#include "analytics/notifications/NotificationController.h"
#include "analytics/notifications/NotificationLaunch.h"
#include "analytics/notifications/NotificationLocalizer.h"

namespace Tallow {

static void BuildNetworks(Container& container) {
    container.RegisterSingleton<IProductAnalyticsClient, FileProductAnalyticsClient>();
    container.RegisterSingleton<IAttributionClient, FileAttributionClient>();
    container.RegisterSingleton<ISocialEventsClient, FileSocialEventsClient>();
    container.RegisterType<INetworkFactory, NetworkFactory>();
    container.RegisterSingleton<IAnalyticsService, AnalyticsService>();
}

static void BuildCatalogues(Container& container) {
    container.RegisterSingleton<AmplitudeEventsProvider>();
    container.RegisterSingleton<FacebookAnalyticsEventsProvider>();
    container.RegisterSingleton<AppsFlyerEventsProvider>();
    container.RegisterSingleton<AllAnalytics>();
    container.RegisterSingleton<Match3LevelsLogger>();
    container.RegisterSingleton<DecorationLogger>();
    container.RegisterSingleton<PlayerEventsReporter>();
}

static void BuildUserProperties(Container& container) {
    // `IPlayerAccount` is registered later than this, so it is looked up inside the lambda and not
    // here. The lambda holds the container by reference, which must therefore outlive the
    // registration.
    container.RegisterType<ISocialLogin>([&container] { return container.Resolve<IPlayerAccount>(); });
    container.RegisterSingleton<PlayerNameHelper>();
    container.RegisterSingleton<UserPropertiesProvider>();
    // Leads to the singleton above, so that the interface and the class give the same object.
    container.RegisterType<IUserPropertiesProvider>(
        [&container] { return container.Resolve<UserPropertiesProvider>(); });
}

static void BuildNotifications(Container& container) {
    container.RegisterSingleton<LocalNotificationScheduler>();
    container.RegisterSingleton<NotificationAdapter>();
    container.RegisterSingleton<OneSignalController>();
    container.RegisterSingleton<ActionableHandlerContainer>();
    container.RegisterType<NotificationLocalizer>();
    container.RegisterSingleton<NotificationController>();
    // Whoever asks for this interface gets the controller registered just above, not a second one.
    container.RegisterType<SessionNotifications>(
        [&container] { return container.Resolve<NotificationController>(); });
}

void AnalyticsModule::Build(Container& container) {
    BuildNetworks(container);
    BuildCatalogues(container);
    BuildUserProperties(container);
    BuildNotifications(container);
}

} // namespace Tallow
