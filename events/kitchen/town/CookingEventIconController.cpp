/*
 * Decides what the town shows of the cooking event. OnStart asks for a place in the town's queue;
 * when its turn comes, or the connection returns, UpdateStatus checks for suitable events and then
 * shows the icon, says farewell to an event that is over, or quietly finishes one that the player
 * missed.
 */
#include "events/kitchen/town/CookingEventIconController.h"

#include "events/kitchen/town/CookingEventIconView.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

void CookingEventIconController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    // Held from OnInitialize to OnDispose, so unlike _turn it outlasts OnStop.
    _connection = ConnectionReachability::OnConnectionChanged.Subscribe(
        Bind(this, &CookingEventIconController::OnConnectionChanged));
}

void CookingEventIconController::OnStart() {
    EventsBus::Publish(InsertIntoQueueEvent{
        std::numeric_limits<int>::max(),
        {.Type = LevelEventType::StartCookingEvent, .SortingLayer = SortableQueueLayers::CookingEvent}});
    _turn = EventsBus::Listen<StartCookingEventEvent>([this] { OnCookingEventStart(); });
    // Claims room for the last window early, before the queue's turn comes.
    if (IsOver() && !HasMissedIt()) _farewell = Visit->Expect();
}

void CookingEventIconController::OnCookingEventStart() {
    Log().Info("OnLevelEventsDone");
    _turn.End();
    // The claim is given up before UpdateStatus, which asks Visit->HasRoom() for the same window.
    _farewell.End();
    UpdateStatus();
}

void CookingEventIconController::OnConnectionChanged(bool isOnline) {
    Log().Info(Format("OnConnectionChanged {0}", isOnline));
    if (isOnline) UpdateStatus();
}

void CookingEventIconController::UpdateStatus() {
    CookingEvent->CheckSuitableEvents();
    ShowCookingEventIcon();
}

bool CookingEventIconController::IsOver() const {
    // The last award waits in the kitchen while there is time.
    const auto isWon = [this] { return CookingEvent->IsAllLevelsCompleted() && !CookingEvent->GetAwards(); };
    return !CookingEvent->IsEventFinished() && (CookingEvent->GetPassedUnfinishedEvent() || isWon());
}

bool CookingEventIconController::HasMissedIt() const {
    return UserData->playerData.GetProperty(GamePropertyNames::CookingEventLevel) == 0 &&
           !Icons->HasIcon<CookingEventIconView>();
}

void CookingEventIconController::ShowCookingEventIcon() {
    if (IsOver()) {
        if (!HasMissedIt()) {
            if (Visit->HasRoom()) SayFarewell(*CookingEvent, *OpenWindowCommand);
            return; // else it waits for another visit, and so does the next event
        }
        // A missed event is closed and saved without a window. UpdateStatus then runs this method
        // again, and IsOver is false for a finished event, so the same one isn't finished twice.
        CookingEvent->FinishEvent();
        UserData->SaveData(UserDataContainer::OnlyChanged);
        return UpdateStatus(); // the next one may begin
    }
    if (!CookingEvent->IsEventStarted()) return;
    if (!Icons->HasIcon<CookingEventIconView>()) Icons->BuildIcon(IconTypes::CookingEvent);
    if (CookingEvent->NeedShowWindow()) Progression->LevelsPlayedCount = 0;
}

} // namespace Tallow
