#include "town/map/MapController.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

void MapController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void MapController::OnStart() {}

void MapController::OnStop() {}

void MapController::StartChild(BaseController& child) {
    Guarded("Starting " + TypeName(typeid(child)), [&] { child.Start(); });
}

bool MapController::HandleEvent(const IEvent& event) {
    const auto* hidden = dynamic_cast<const HideDialogEvent*>(&event);
    if (hidden) OnDialogHidden.Raise(hidden->IsImmediately);
    return hidden != nullptr;
}

} // namespace Tallow
