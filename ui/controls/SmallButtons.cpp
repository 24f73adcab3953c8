/*
 * Small controls that share no state: a world object that raises clicks, a pay button that gives
 * way to a circle, a tick box and a picture with text. A click on the tick box just reports what
 * was asked; the tick changes in SetActive.
 */
#include "ui/controls/SmallButtons.h"

namespace Tallow {

REGISTER_COMPONENT(ObjectButton);
REGISTER_COMPONENT(PaymentButtonComponent);
REGISTER_COMPONENT(CheckButton);
REGISTER_COMPONENT(AwardObject);

void ObjectButton::SetSingleListener(Delegate<void()> listener) {
    // Drops what AddListener has added, too.
    _onClick.Clear();
    AddListener(std::move(listener));
}

void PaymentButtonComponent::SetBusy(bool isBusy) {
    if (_button) _button->SetActive(!isBusy);
    if (_circle) _circle->SetActive(isBusy);
}

void PaymentButtonComponent::OnUpdate() {
    if (!_circle || !_circle->IsActive()) return;
    const float turn = _circle->Rotation().z - _speed; // a little uneven, by its angle
    _circle->SetLocalAngles(_circle->LocalAngles() + glm::vec3(0, 0, turn));
}

void CheckButton::OnCreated() {
    _clicks = _button->Clicked().Subscribe([this] { OnButtonClick.Raise(true); });
    _backClicks = _backButton->Clicked().Subscribe([this] { OnButtonClick.Raise(false); });
    // SetActive may have been called before creation, so the stored state is used.
    _check->SetActive(_currentState);
}

void CheckButton::SetActive(bool isActive) {
    _currentState = isActive;
    _button->Object().SetActive(!isActive);
    _check->SetActive(isActive);
}

void AwardObject::Init(std::shared_ptr<const Sprite> sprite, std::string text) {
    _image->SetSprite(std::move(sprite));
    _value->SetValue(std::move(text));
}

} // namespace Tallow
