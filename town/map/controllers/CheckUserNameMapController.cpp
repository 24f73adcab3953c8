/*
 * At the start, publishes a level event for the name window if the saved player name is empty;
 * with a name it does nothing.
 */
#include "town/map/controllers/CheckUserNameMapController.h"

#include "data/story/LevelEventData.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {

void CheckUserNameMapController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void CheckUserNameMapController::OnStart() {
    if (!UserData->playerData.PlayerName().empty()) return;
    EventsBus::Publish(InsertIntoQueueEvent{
        0, {.Type = LevelEventType::ShowNameWindow, .SortingLayer = SortableQueueLayers::Empty}});
}

} // namespace Tallow
