#pragma once
#include "data/state/sections/NotificationsData.h"
#include "platform/core/Task.h"

/// What happens when the game is opened from a notification.
namespace Tallow {

/// Does in the town what one kind of notification promised.
class IActionableHandler {
public:
    virtual ~IActionableHandler() = default;
    virtual Task<> Process(NotificationData data) = 0;
    virtual ActionableType TypeHandler() const = 0;
};

/// Keeps the notification that opened the game until the town can act on it. One that no handler serves
/// stays for the whole run.
class ActionableHandlerContainer {
public:
    void RegisterHandler(std::shared_ptr<IActionableHandler> handler) {
        _handlers.push_back(std::move(handler));
    }

    /// Only the first one counts.
    void Handle(const NotificationData& data);
    const std::optional<NotificationData>& Pending() const { return _data; }
    bool IsHandlerExist() const { return ActiveHandler() != nullptr; }
    /// Afterwards nothing is pending, unless the handler has failed: then the next visit tries again.
    Task<> ProcessActiveHandler();

private:
    IActionableHandler* ActiveHandler() const;

    std::vector<std::shared_ptr<IActionableHandler>> _handlers;
    std::optional<NotificationData> _data;
};

namespace NotificationRunController {

/// Notes the notification for the town and for the analytics.
void RunApplication(const NotificationData& data);

} // namespace NotificationRunController
} // namespace Tallow
