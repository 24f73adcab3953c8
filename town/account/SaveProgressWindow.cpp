#include "town/account/SaveProgressWindow.h"

namespace Tallow {

REGISTER_COMPONENT(SaveProgressWindowView);

void SaveProgressWindowView::OnAwake() {
    fbButton->AddListener([this] { Choose(viewData.OnFbButtonClicked); });
    appleButton->AddListener([this] { Choose(viewData.OnAppleButtonClicked); });
}

void SaveProgressWindowView::Choose(Delegate<void()> action) {
    if (!_isShown) return;
    HideClick_Handler();
    if (action) action();
}

} // namespace Tallow
