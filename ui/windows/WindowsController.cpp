/*
 * Keeps the open windows in `_windowsQueue`, the last one on top, and changes it as events arrive
 * from the bus. Opening and closing run as tasks that may wait for a fade while others start. Both
 * therefore change the stack before they wait, and afterwards `Present` acts only for the window
 * that is then on top. Calls that show, hide, focus or dispose of a window run inside `Guarded`,
 * so that a throw doesn't cut off the steps after it.
 */
#include "ui/windows/WindowsController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"
#include "platform/core/Waits.h"
#include "platform/interface/Touch.h"
#include "platform/scene/Scenes.h"
#include "toolkit/input/InputSystem.h"
#include "ui/windows/CloseWindowCommand.h"

namespace Tallow {

static std::string NameOrNothing(const WindowsController::Model& model) { return model ? model->Name() : ""; }

/// The welcome scene has no tree of controllers in which it could be found.
static Handle<WindowsController> lastStarted;

WindowsController* WindowsController::Current() {
    if (auto* ofTheScene = DIContainerShell::GetControllerByBaseType<WindowsController>()) return ofTheScene;
    // Stopping and disposing clear the subscriptions, so a controller without any no longer counts
    // as current.
    return lastStarted && !lastStarted->_subscriptions.empty() ? lastStarted.Get() : nullptr;
}

void WindowsController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    _windowsAudioController.emplace();
    _windowsFadeScreen.emplace();
}

void WindowsController::OnStart() {
    lastStarted = this;
    _subscriptions.push_back(EventsBus::Listen<OpenWindowEvent>(
        [this](const OpenWindowEvent& event) { Tasks().Run(OpenWindowEventHandlerAsync(event)); }));
    // Both kinds of close event take the same path and differ only in their log line.
    _subscriptions.push_back(EventsBus::Listen<CloseWindowEvent>([this](const CloseWindowEvent& event) {
        Log().Info("CloseWindowEventHandlerWithHud");
        Tasks().Run(CloseWindowEventHandlerAsync(event));
    }));
    _subscriptions.push_back(
        EventsBus::Listen<CloseWindowEventWithoutHud>([this](const CloseWindowEventWithoutHud& event) {
            Log().Info("CloseWindowEventHandlerWithoutHud");
            Tasks().Run(CloseWindowEventHandlerAsync(event));
        }));
}

void WindowsController::OnDispose() {
    // Goes first, so that nothing a window does while it is disposed of can open or close another
    // one here.
    _subscriptions.clear();
    _windowsFadeScreen.reset();
    for (const Model& model : _windowsQueue) {
        model->_state = WindowState::Leaving; // a late close of it mustn't reach the next scene
        Guarded("Disposing a window", [&] { model->Dispose(); });
    }
    // No closed events are published on this path, so multi-touch has to be restored by hand.
    Touch::SetMultiTouch(true);
}

// The event is taken by value because the task outlives the call that published it.
Task<> WindowsController::OpenWindowEventHandlerAsync(OpenWindowEvent event) {
    const Model model = event.WindowModel;
    Log().Info("OpenWindowEventHandlerAsync " + model->Name());
    Guarded("Opening a window", [&] { BeforeOpenEventHandler(model); });
    // Read before the push, or it would be the new window itself.
    const Model covered = GetTopWindow();
    model->_isPopup = event.IsPopup;
    model->_state = WindowState::Waiting;
    _windowsQueue.push_back(model);
    // A popup leaves the window below focused, so there is nothing to wait for.
    if (covered && covered->IsFocused() && !event.IsPopup) {
        Guarded("Covering a window", [&] { covered->OnFocus(false); });
        co_await RealMilliseconds(UnfocusFadeLength);
    }
    Present(model);
    if (GetTopWindow() == model)
        FadeScreenView->UpdateFadeViewValues(event.IsPopup, covered && covered->IsFocused());
}

Task<> WindowsController::CloseWindowEventHandlerAsync(BaseCloseWindowEvent event) {
    Log().Info(Format("CloseWindowEventHandlerAsync ClearWindowsQueue: {0}, KeepWindowsCount: {1}",
                      event.ClearWindowsQueue, event.KeepWindowsCount));
    const Model closed = event.WindowModel ? event.WindowModel : GetTopWindow();
    // A window already off the stack ends here, before any sound, event or fade. A null model
    // passes: closing an empty stack still fades out and publishes.
    if (closed && !closed->IsOnStack()) co_return;
    const bool wasTop = closed == GetTopWindow();
    Guarded("Closing a window", [&] { _windowsAudioController->OnWindowClosing(); });
    if (closed) {
        // Removed before the event below, so that `IsAnyWindowOpened` no longer counts it.
        Remove(closed);
        Guarded("Hiding a window", [&] { closed->Hide(); });
    }
    Log().Info("CloseWindowEventHandlerAsync model: " + NameOrNothing(closed));
    Log().Info("PublishCustomCloseWindowEvent " + NameOrNothing(closed));
    Guarded("Closing a window",
            [&] { EventsBus::Publish(CustomCloseWindowEvent{closed, IsAnyWindowOpened()}); });
    if (event.ClearWindowsQueue) DropAllBut(event.KeepWindowsCount);

    const Model top = GetTopWindow();
    // A count and not a flag, since closes can overlap. It drops again before the closed event, so
    // a listener may already find the controller idle.
    ++_closing;
    if (!top) {
        _windowsFadeScreen->FadeOutAsync();
        co_await RealMilliseconds(FadeLength);
    } else if (wasTop) {
        FadeScreenView->UpdateFadeViewValues(top->IsPopup(), false);
        // Under a popup the window has kept its focus: no wait, and `Present` returns at once.
        if (!top->IsFocused()) co_await RealMilliseconds(UnfocusFadeLength);
        Present(top);
    }
    --_closing;
    PublishClosedEvent(closed);
}

void WindowsController::Remove(const Model& model) {
    std::erase(_windowsQueue, model);
    model->_state = WindowState::Leaving;
}

// Drops from the top down, and a negative count means zero. With A, B and C open, closing C and
// keeping 1 removes C first, then drops B here and leaves A.
void WindowsController::DropAllBut(int count) {
    while (int(_windowsQueue.size()) > std::max(count, 0)) {
        const Model dropped = GetTopWindow();
        Remove(dropped);
        // One under a popup is still on the screen.
        if (dropped->IsFocused()) Guarded("Dropping a window", [&] { dropped->OnFocus(false); });
        Guarded("Dropping a window", [&] { PublishClosedEvent(dropped); });
    }
}

void WindowsController::Present(const Model& model) {
    // Makes overlapping calls harmless. If B covers A and C opens during B's wait, B's task finds
    // C on top and does nothing.
    if (model != GetTopWindow() || model->IsFocused()) return;
    // A window covered before its turn is still `Waiting`, so it gets `Show` when it comes back on
    // top; others only regain focus.
    const bool isNew = std::exchange(model->_state, WindowState::Shown) == WindowState::Waiting;
    if (!Guarded("Showing " + model->Name(), [&] { isNew ? model->Show() : model->OnFocus(true); }))
        Tasks().Run(CloseFailed(model));
    if (IsAnyWindowOpened() && !_windowsFadeScreen->IsFading()) _windowsFadeScreen->FadeInAsync(true);
}

Task<> WindowsController::CloseFailed(Model model) {
    co_await NextFrame(); // all who listen have heard of the opening by then
    ICloseWindowCommand().Execute(*model);
}

void WindowsController::BeforeOpenEventHandler(const Model& model) {
    Touch::SetMultiTouch(false);
    _windowsAudioController->OnWindowOpening(*model);
}

void WindowsController::PublishClosedEvent(const Model& model) {
    Log().Info("PublishClosedEvent " + NameOrNothing(model));
    if (model) model->_state = WindowState::Closed;
    Touch::SetMultiTouch(true);
    EventsBus::Publish(WindowClosedEvent{model, IsAnyWindowOpened()});
}

// The block goes out before the base runs, so even if that throws, the release at closing has a
// block to match.
void MapWindowsController::BeforeOpenEventHandler(const Model& model) {
    EventsBus::Publish(BlockInputMovementEvent{true});
    WindowsController::BeforeOpenEventHandler(model);
}

void MapWindowsController::PublishClosedEvent(const Model& model) {
    // The close of an empty stack has no block to give back; it would take that of someone else.
    if (model) EventsBus::Publish(BlockInputMovementEvent{false});
    WindowsController::PublishClosedEvent(model);
}

// A condition that already holds returns without waiting, and one that holds when the scene ends
// still counts as fulfilled.
Task<> WhileSceneLasts(std::function<bool()> isOver) {
    if (isOver()) co_return;
    const Handle<Scene> scene = &Scenes::Active();
    co_await Until([&] { return isOver() || !scene; });
    if (!isOver()) throw CancelledError();
}

} // namespace Tallow
