/*
 * Runs the OK button's coroutine, which closes the window and only then points at the OpenM3Button
 * target.
 */
#include "town/windows/lives/NotEnoughMoneyWindow.h"

#include "town/hud/OpenM3Button.h"

namespace Tallow {

REGISTER_COMPONENT(NotEnoughMoneyWindowView);

void NotEnoughMoneyWindowView::OnAwake() {
    _okButton->AddListener([this] { Tasks().Run(OnOkClickedAsync()); });
}

Task<> NotEnoughMoneyWindowView::OnOkClickedAsync() {
    // A press on a window that is no longer shown does nothing.
    if (!_isShown) co_return;
    co_await CloseWindowCommand->ExecuteAwaitable();
    Pointers->Point(OpenM3Button::PointerTarget);
}

} // namespace Tallow
