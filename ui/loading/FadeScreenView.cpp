#include "ui/loading/FadeScreenView.h"

namespace Tallow {

REGISTER_COMPONENT(FadeScreenView);

void FadeScreenView::UpdateFadeViewValues(bool isPopup, bool isFocused) {
    _canvas->SetSortingLayer(isFocused ? "ActiveUI" : "UI");
    _canvas->SetSortingOrder(isPopup ? 250 : 15);
}

void FadeScreenView::SetFade(float fadeValue) {
    _image->SetAlpha(fadeValue * 0.5f);
    _image->SetEnabled(fadeValue > 1e-6f);
}

} // namespace Tallow
