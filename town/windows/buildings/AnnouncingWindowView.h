#pragma once
#include "ui/windows/BaseWindowView.h"

namespace Tallow {

/// The base of the views whose templates extend `AnnouncingWindow`: confetti flies, and the button closes.
template <class Base>
class AnnouncingWindowView : public Base {
protected:
    void OnAwake() override {
        _button->AddListener([this] { this->HideClick_Handler(); });
    }
    void OnShow() override {
        _confetti->SetActive(true);
        Base::OnShow();
    }
    void OnHide() override {
        _confetti->SetActive(false);
        Base::OnHide();
    }

private:
    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<Handle<SceneObject>> _confetti{this, "Confetti"};
};

} // namespace Tallow
