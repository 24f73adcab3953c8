/*
 * Logs and opens the lives window, then holds the level's event processing until no window is
 * open.
 */
#include "town/windows/lives/AddLivesAfterGameProcessor.h"

#include "server/api/ReportFailure.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

Task<> AddLivesAfterGameProcessor::ExecuteView() {
    Analytics->LogShowLivesWindowEvent("notEnoughLife");
    Log().Info("Open");
    try {
        co_await OpenWindowCommand->ExecuteAndWaitClosed<AddLifesWindowModel>();
    } catch (const CancelledError&) { // the town is being left
        // Passed on so that leaving isn't reported as a failure and the wait below doesn't start.
        throw;
    } catch (...) {
        // A failed opening ends here, and the wait still runs.
        ReportFailure(Log(), "Fail while opening AddLifesWindowModel. ");
    }
    while (WindowsController::Current()->IsAnyWindowOpened()) co_await NextFrame();
    Log().Info("Close");
}

} // namespace Tallow
