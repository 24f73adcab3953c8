/*
 * Connects two buttons to the delegates in the window's data; the guest button runs the close
 * handler before its delegate.
 */
#include "town/settings/ResetProfileWindow.h"

namespace Tallow {

REGISTER_COMPONENT(ResetProfileWindowView);

void ResetProfileWindowView::OnAwake() {
    _playAsCloudButton->AddListener([this] { viewData.PlayAsCloud(); });
    _playAsGuestButton->AddListener([this] {
        HideClick_Handler();
        viewData.PlayAsGuest();
    });
}

} // namespace Tallow
