/*
 * Watches the connection and starts a lazy synchronization when it returns, starts each child
 * controller under a guard, and turns a HideDialogEvent into OnDialogHidden.
 */
#include "town/map/MapController.h"

#include "framework/container/DIContainerShell.h"
#include "server/api/ConnectionReachability.h"

namespace Tallow {

void MapController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void MapController::OnStart() {
    // The state is read at the start so that a connection already on doesn't count as a return.
    _internetConnectionOn = ConnectionReachability::InternetConnectionOn();
    _connection = ConnectionReachability::OnConnectionChanged.Subscribe(
        Bind(this, &MapController::OnConnectionChanged));
}

void MapController::OnConnectionChanged(bool isOn) {
    // The exchange stands first so that every call stores the new state: off then on synchronizes,
    // on then on doesn't.
    if (!std::exchange(_internetConnectionOn, isOn) && isOn)
        AppScope().Run(Synchronization->LazySynchronization());
}

void MapController::StartChild(BaseController& child) {
    Guarded("Starting " + TypeName(typeid(child)), [&] { child.Start(); });
}

bool MapController::HandleEvent(const IEvent& event) {
    const auto* hidden = dynamic_cast<const HideDialogEvent*>(&event);
    if (hidden) OnDialogHidden.Raise(hidden->IsImmediately);
    return hidden != nullptr;
}

} // namespace Tallow
