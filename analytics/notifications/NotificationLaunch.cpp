/*
 * Carries the notification that opened the game to the handler of its type: RunApplication stores
 * it in the container and reports the session's start, and ProcessActiveHandler later awaits the
 * handler and drops the notification.
 */
#include "analytics/notifications/NotificationLaunch.h"

#include "analytics/SharedAnalyticsData.h"
#include "analytics/events/AmplitudeEventsProvider.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void ActionableHandlerContainer::Handle(const NotificationData& data) {
    if (!_data) _data = data;
}

IActionableHandler* ActionableHandlerContainer::ActiveHandler() const {
    for (const auto& handler : _handlers)
        if (_data && handler->TypeHandler() == _data->ActionableType) return handler.get();
    return nullptr;
}

Task<> ActionableHandlerContainer::ProcessActiveHandler() {
    IActionableHandler* handler = ActiveHandler();
    if (!handler) co_return;
    bool hasFailed = false;
    // Tied to the coroutine's frame, so it also runs when the task is destroyed while suspended,
    // where no catch block would. Only an exception sets hasFailed and so keeps the notification.
    const Subscription end([&] { // also when the scene ends under it
        if (!hasFailed) _data.reset();
    });
    try {
        co_await handler->Process(*_data);
    } catch (...) {
        hasFailed = true;
        throw;
    }
}

void NotificationRunController::RunApplication(const NotificationData& data) {
    Log().Info("run application from notification");
    SharedAnalyticsData::RunOnNotification = true;
    Container& services = DIContainerShell::Container();
    services.Resolve<ActionableHandlerContainer>()->Handle(data);
    services.Resolve<AmplitudeEventsProvider>()->LogSessionStartCommonEvent("homescreen");
}

} // namespace Tallow
