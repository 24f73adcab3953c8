/*
 * Publishes the request to open a window, unless there is no model or one of the same name is on
 * top. `OpenAndWait` then watches the state of the very model it published, so the closing of
 * other windows doesn't end the wait.
 */
#include "ui/windows/OpenWindowCommand.h"

#include "framework/events/EventsBus.h"
#include "platform/core/QLog/LogManager.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

// Compares names, not objects: a second opening of the top window is refused even if its data
// differ.
static bool IsOnTopAlready(const IWindowModel& model) {
    const WindowsController* windows = WindowsController::Current();
    return windows && windows->GetTopWindowName() == model.Name();
}

void IOpenWindowCommand::Open(std::shared_ptr<IWindowModel> model, bool isPopup) {
    if (!model) return;
    if (IsOnTopAlready(*model)) return Log().Warn("Already opened with data " + model->Name());
    Log().Info("Open with data " + model->Name());
    // The model is moved away here, so its name has to be logged first.
    EventsBus::Publish(OpenWindowEvent{std::move(model), isPopup});
}

Task<ExitType> IOpenWindowCommand::OpenAndWait(std::shared_ptr<IWindowModel> model, const char* form) {
    if (!model) co_return ExitType::Normally;
    const std::string which = form + model->Name();
    if (IsOnTopAlready(*model)) {
        Log().Warn("Already opened and wait closed " + which);
        co_return ExitType::Normally;
    }
    Log().Info("Open and wait closed " + which);
    // Copied, not moved: the wait and the exit type below still need the model.
    EventsBus::Publish(OpenWindowEvent{model, false});
    auto isClosed = [&] { return model->State() == WindowState::Closed; };
    co_await WhileSceneLasts(isClosed);
    Log().Info("OnClosed " + model->Name());
    Log().Info("Close " + which);
    co_return model->ExitType();
}

} // namespace Tallow
