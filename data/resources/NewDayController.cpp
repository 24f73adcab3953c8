/*
 * On each start, puts one event carrying the number of the day into the queue if the tracker still
 * owes that day. The tracker has to know its day by then; nothing is marked as shown here.
 */
#include "data/resources/NewDayController.h"

#include "data/story/LevelEventData.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {

void NewDayController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void NewDayController::OnStart() {
    if (!NewDayTracker->IsDayOwed()) return;
    LevelEventData newDay;
    newDay.Type = LevelEventType::NewDay;
    newDay.Data = std::to_string(NewDayTracker->Day());
    newDay.SortingLayer = SortableQueueLayers::NewDay;
    EventsBus::Publish(InsertIntoQueueEvent{0, newDay});
}

} // namespace Tallow
