/*
 * Leads a window model through showing, covering and hiding, while the view it uses may pass to
 * another window of its kind. HasView is therefore checked before the view is touched, and
 * ShowView fetches and fills it again when focus returns. A preparation delays the first showing,
 * and its task ends with Hide or Dispose.
 */
#include "ui/windows/BaseWindowModel.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"
#include "platform/core/Waits.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

// Once the view is no longer this window's, its answer would belong to another one, so the value
// saved by Hide counts.
ExitType WindowModelBase::ExitType() const { return HasView() ? _view->ExitType() : _exitType; }

void WindowModelBase::Init() { DIContainerShell::BuildUp(*this); }

void WindowModelBase::Show() {
    if (!IsOnStack()) return;
    Log().Trace(Format("Show _isFocused {0} type {1}", true, Name()));
    _isFocused = true;
    ShowView();
}

void WindowModelBase::ShowView() {
    _view = &_views->Get(_templatePath, IsPopup());
    Fill(*_view);
    _view->Show(*this);
}

void WindowModelBase::ShowAfter(Task<> preparation) {
    _isFocused = _isPreparing = true;
    _tasks.Run(Prepare(std::move(preparation)));
}

Task<> WindowModelBase::Prepare(Task<> preparation) {
    try {
        co_await preparation;
        _isPreparing = false;
        // If the window was covered meanwhile, nothing is shown now; OnFocus does it later, as
        // _isPreparing is already false.
        if (_isFocused) WindowModelBase::Show();
        co_return;
    } catch (...) {
        ReportError(std::current_exception(), "Showing " + Name());
    }
    // A handler can't contain co_await, so the closing after a failure stands behind it; success
    // has left by co_return.
    co_await NextFrame();
    Close();
}

void WindowModelBase::OnFocus(bool value) {
    Log().Trace(Format("OnFocus _isFocused {0} type {1}", value, Name()));
    _isFocused = value;
    // It was covered while it prepared, or a second window of its kind has used the view since.
    if (value && !_isPreparing && !HasView()) ShowView();
    if (!HasView()) return;
    _view->OnWindowFocus(value);
    EventsBus::Publish(FocusWindowEvent{value, shared_from_this()});
}

void WindowModelBase::Hide() {
    Log().Trace(Format("Hide _isFocused {0} type {1}", false, Name()));
    _isFocused = false;
    // Ends a preparation still under way, which could otherwise show the window after it was
    // hidden.
    _tasks.Clear();
    // A window that never got a view raises no OnHide_Event; one that lost its view to another
    // still does.
    if (!_view) return;
    if (HasView()) {
        // Saved while the view still belongs to this window, for ExitType to return afterwards.
        _exitType = _view->ExitType();
        _view->Hide();
    }
    OnHide_Event.Raise();
}

void WindowModelBase::Dispose() {
    _tasks.Clear();
    IWindowModel::Dispose();
}

} // namespace Tallow
