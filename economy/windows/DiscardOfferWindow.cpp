/*
 * Wires both answers: yes just closes the question, while no first runs the caller's
 * DiscardCallback, and does so only while the window is shown.
 */
#include "economy/windows/DiscardOfferWindow.h"

namespace Tallow {

REGISTER_COMPONENT(DiscardOfferWindowView);

void DiscardOfferWindowView::OnAwake() {
    _yesButton->AddListener(Bind(this, &DiscardOfferWindowView::HideClick_Handler));
    _noButton->AddListener(Bind(this, &DiscardOfferWindowView::Discard));
}

void DiscardOfferWindowView::Discard() {
    if (!_isShown) return;
    viewData.DiscardCallback();
    HideClick_Handler();
}

} // namespace Tallow
