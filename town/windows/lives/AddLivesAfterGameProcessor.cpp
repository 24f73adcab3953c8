#include "town/windows/lives/AddLivesAfterGameProcessor.h"

#include "ui/windows/WindowsController.h"

namespace Tallow {

Task<> AddLivesAfterGameProcessor::ExecuteView() {
    Analytics->LogShowLivesWindowEvent("notEnoughLife");
    Log().Info("Open");
    co_await OpenWindowCommand->ExecuteAndWaitClosed<AddLifesWindowModel>();
    while (WindowsController::Current()->IsAnyWindowOpened()) co_await NextFrame();
    Log().Info("Close");
}

} // namespace Tallow
