#include "events/kitchen/town/CookingEventIconController.h"

#include "events/kitchen/town/CookingEventIconView.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

void CookingEventIconController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    _connection = ConnectionReachability::OnConnectionChanged.Subscribe(
        Bind(this, &CookingEventIconController::OnConnectionChanged));
}

void CookingEventIconController::OnStart() {
    EventsBus::Publish(InsertIntoQueueEvent{
        std::numeric_limits<int>::max(),
        {.Type = LevelEventType::StartCookingEvent, .SortingLayer = SortableQueueLayers::CookingEvent}});
    _turn = EventsBus::Listen<StartCookingEventEvent>([this] { OnCookingEventStart(); });
}

void CookingEventIconController::OnCookingEventStart() {
    Log().Info("OnLevelEventsDone");
    _turn.End();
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

void CookingEventIconController::ShowCookingEventIcon() {
    // The last award waits in the kitchen while there is time.
    const auto isWon = [this] { return CookingEvent->IsAllLevelsCompleted() && !CookingEvent->GetAwards(); };
    if (!CookingEvent->IsEventFinished() && (CookingEvent->GetPassedUnfinishedEvent() || isWon()))
        return SayFarewell(*CookingEvent, *OpenWindowCommand);
    if (!CookingEvent->IsEventStarted()) return;
    if (!Icons->HasIcon<CookingEventIconView>()) Icons->BuildIcon(IconTypes::CookingEvent);
    if (CookingEvent->NeedShowWindow()) Progression->LevelsPlayedCount = 0;
}

} // namespace Tallow
