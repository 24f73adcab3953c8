/*
 * Sets the fade's layer, order and darkness, and turns the spinner on while the top window is
 * still preparing.
 */
#include "ui/loading/FadeScreenView.h"

#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

REGISTER_COMPONENT(FadeScreenView);

void FadeScreenView::UpdateFadeViewValues(bool isPopup, bool isFocused) {
    _canvas->SetSortingLayer(isFocused ? "ActiveUI" : "UI");
    _canvas->SetSortingOrder(isPopup ? 250 : 15);
}

void FadeScreenView::SetFade(float fadeValue) {
    // A fade of 1 gives an alpha of 0.5. Near 0 the image is disabled, and OnUpdate then looks for
    // no window and hides the spinner.
    _image->SetAlpha(fadeValue * 0.5f);
    _image->SetEnabled(fadeValue > 1e-6f);
}

void FadeScreenView::OnUpdate() {
    const WindowsController* windows = _image->IsEnabled() ? WindowsController::Current() : nullptr;
    const auto top = windows ? std::dynamic_pointer_cast<WindowModelBase>(windows->GetTopWindow()) : nullptr;
    _spinner->SetActive(top && top->IsPreparing());
}

} // namespace Tallow
