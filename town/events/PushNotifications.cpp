/*
 * Adds a level event to the town's queue if a notification handler exists, and moves the camera to
 * the building named by a bonus notification. The request travels over the bus, so the queue's
 * controller has to be listening before OnStart runs.
 */
#include "town/events/PushNotifications.h"

#include "town/map/camera/MoveToBuildingCommand.h"

namespace Tallow {

void PushNotificationsMapController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void PushNotificationsMapController::OnStart() {
    if (!Handlers->IsHandlerExist()) return;
    EventsBus::Publish(InsertIntoQueueEvent{
        std::numeric_limits<int>::max() - 1,
        {.Type = LevelEventType::NotificationHandler, .SortingLayer = SortableQueueLayers::Empty}});
}

Task<> BonusGeneratorHandler::Process(NotificationData data) {
    // The type is asked through a virtual method, so SevenDayBonusHandler shares this code.
    if (data.ActionableType != TypeHandler()) co_return;
    co_await MoveToBuildingCommand().MoveTo(BuildingType(data.GeneratorId), CameraZoom::Middle,
                                            CameraSpeed::Medium, true);
}

} // namespace Tallow
