/*
 * Fills in what the base controller leaves open for the two competitions: the icon, the queue
 * step, the windows and the floating points that belong to each. The constructors hand over fixed
 * traits. The Show and Open methods return the task of what they have opened, so whoever awaits
 * them goes on once the window has closed or the points are gone.
 */
#include "events/group/GroupEventControllers.h"

#include "events/group/FloatingPoints.h"
#include "events/group/GroupEventIcons.h"
#include "framework/helpers/EngineExtensions.h"
#include "town/awards/screens/WinnersEventInfoScreenView.h"

namespace Tallow {

BoosterEventController::BoosterEventController()
    : BaseGroupEventsController(
          {GroupEventType::BoosterEvent,
           IconTypes::BoosterEvent,
           {.Type = LevelEventType::StartBoosterEvent, .SortingLayer = SortableQueueLayers::BoosterEvent},
           QLog::LoggerOf<"BoosterEventController">()}) {}

// Needs a configuration, since value() is called without a test. The limit itself is enough: with
// a startCount of 20, 20 points let him join and 19 don't.
bool BoosterEventController::MayJoin() const {
    return Provider->CurrentCount() >= Provider->BoosterTypeDataConfig().value().startCount;
}

BaseIconView* BoosterEventController::Icon() const {
    return LeftIconPanel->TryToGetIcon<BoosterEventIconView>();
}

Task<> BoosterEventController::ShowFloatingPoint(SceneObject& icon, int count) {
    auto& points = EngineExtensions::InstantiateFromResources<AddBoosterMap>(&icon, "Map/UI/AddBoosterMap");
    // There may be no current type; SetCountAndChip then leaves the picture that the template came
    // with.
    points.SetCountAndChip(count, Provider->CurrentBoosterType());
    return points.Show();
}

Task<> BoosterEventController::OpenIntroWindowAwaitable() {
    return OpenWindowCommand->ExecuteAndWaitClosed<BoosterEventIntroWindowModel>();
}

// The climb reaches the window as its data. The icon opens the same model without any, which
// leaves both places at 0.
Task<> BoosterEventController::OpenRatingWindowAwaitable(GroupEventsRatingWindowModelData climb) {
    return OpenWindowCommand->ExecuteAndWaitClosed<BoosterEventRatingWindowModel>(climb);
}

WinnersEventController::WinnersEventController()
    : BaseGroupEventsController(
          {GroupEventType::WinnerEvent,
           IconTypes::WinnersEvent,
           {.Type = LevelEventType::StartWinnersEvent, .SortingLayer = SortableQueueLayers::WinnersEvent},
           QLog::LoggerOf<"WinnersEventController">()}) {}

BaseIconView* WinnersEventController::Icon() const {
    return LeftIconPanel->TryToGetIcon<WinnersEventIconView>();
}

Task<> WinnersEventController::ShowFloatingPoint(SceneObject& icon, int count) {
    auto& points = EngineExtensions::InstantiateFromResources<AddMedalMap>(&icon, "Map/UI/AddMedalMap");
    // The medal is derived from the count, as the tries aren't passed in here. A negative index
    // would show the common medal.
    points.SetCountAndMedal(count, Provider->GetMedalIndexByCount(count));
    return points.Show();
}

Task<> WinnersEventController::OpenInfoScreenAwaitable() {
    return Screens->Build<WinnersEventInfoScreenView>().ShowAsync();
}

Task<> WinnersEventController::OpenIntroWindowAwaitable() {
    return OpenWindowCommand->ExecuteAndWaitClosed<WinnersEventIntroWindowModel>();
}

Task<> WinnersEventController::OpenRatingWindowAwaitable(GroupEventsRatingWindowModelData climb) {
    return OpenWindowCommand->ExecuteAndWaitClosed<WinnersEventRatingWindowModel>(climb);
}

} // namespace Tallow
