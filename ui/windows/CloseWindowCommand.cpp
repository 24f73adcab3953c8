/*
 * Turns requests to close into events on the bus; the closing itself is done by whoever listens. A
 * request for one particular model is published only while that is on the stack, so late callers
 * need no check of their own.
 */
#include "ui/windows/CloseWindowCommand.h"

#include "framework/events/EventsBus.h"
#include "ui/windows/WindowEvents.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

void ICloseWindowCommand::Execute(bool clearQueue, int keepWindows) {
    EventsBus::Publish(CloseWindowEvent{{clearQueue, keepWindows}});
}

void ICloseWindowCommand::Execute(IWindowModel& model) {
    if (model.IsOnStack()) EventsBus::Publish(CloseWindowEvent{{.WindowModel = model.shared_from_this()}});
}

void ICloseWindowCommand::ExecuteWithoutHud() { EventsBus::Publish(CloseWindowEventWithoutHud{}); }

void ICloseWindowCommand::ExecuteWithoutHud(IWindowModel& model) {
    if (model.IsOnStack())
        EventsBus::Publish(CloseWindowEventWithoutHud{{.WindowModel = model.shared_from_this()}});
}

Task<> ICloseWindowCommand::ExecuteAwaitable() {
    // Inside a delivery the subscription begins late: the window's own state tells of a close at once.
    const WindowsController* windows = WindowsController::Current();
    // Taken before `Execute`, after which another window may be on top. The shared pointer keeps
    // the model alive, so its state can still be read at the end.
    const std::shared_ptr<IWindowModel> top = windows ? windows->GetTopWindow() : nullptr;
    bool isHeard = false;
    // Subscribed before the request goes out, or a close that finishes within `Execute` could be
    // missed.
    const Subscription closed = EventsBus::Listen<WindowClosedEvent>([&] { isHeard = true; });
    Execute();
    auto isClosed = [&] { return isHeard || (top && top->State() == WindowState::Closed); };
    co_await WhileSceneLasts(isClosed);
}

} // namespace Tallow
