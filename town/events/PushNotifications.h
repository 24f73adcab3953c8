#pragma once
#include "analytics/notifications/NotificationLaunch.h"
#include "framework/controllers/BaseController.h"
#include "town/events/BaseLevelEventProcessor.h"

/// The town keeps the promise of the notification that has opened the game.
namespace Tallow {

/// Asks for a level event if such a notification waits.
class PushNotificationsMapController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Dependency<ActionableHandlerContainer> Handlers{this};
};

class PushNotificationEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override { return Handlers->ProcessActiveHandler(); }

    Dependency<ActionableHandlerContainer> Handlers{this};
};

/// Brings the camera to the building whose bonus is ready.
class BonusGeneratorHandler : public IActionableHandler {
    Task<> Process(NotificationData data) override;
    ActionableType TypeHandler() const override { return ActionableType::BonusGenerator; }
};

/// The same for the reminder after a week.
class SevenDayBonusHandler : public BonusGeneratorHandler {
    ActionableType TypeHandler() const override { return ActionableType::SevenDayBonus; }
};

} // namespace Tallow
