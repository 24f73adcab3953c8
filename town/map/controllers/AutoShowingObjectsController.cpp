/*
 * Hides the container's objects as soon as a window opens, and shows them 200 milliseconds after
 * one closes.
 */
#include "town/map/controllers/AutoShowingObjectsController.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Waits.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

void AutoShowingObjectsController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void AutoShowingObjectsController::OnStart() {
    _opening = EventsBus::Listen<OpenWindowEvent>([this] {
        for (const auto& object : Objects->Container())
            if (object) object->Hide();
    });
    _closing = EventsBus::Listen<CloseWindowEvent>([this] { Tasks().Run(ShowSoon()); });
}

Task<> AutoShowingObjectsController::ShowSoon() {
    co_await RealMilliseconds(200);
    // Container() returns a copy, so objects may join or leave during the loop. Those already gone
    // are skipped.
    for (const auto& object : Objects->Container())
        if (object) object->Show();
}

} // namespace Tallow
