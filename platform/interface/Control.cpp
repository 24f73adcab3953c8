#include "platform/interface/Control.h"

#include "platform/interface/Canvas.h"

namespace Tallow {

bool Control::IsUsable() const {
    if (!_isInteractable || !IsRunning()) return false;
    for (const SceneObject* object = &Object(); object; object = object->Parent())
        if (auto* group = object->Get<CanvasGroup>(); group && group->IsRunning() && !group->IsInteractable()) return false;
    return true;
}

void Control::SetInteractable(bool isInteractable) {
    _isInteractable = isInteractable;
    Refresh();
}

void Control::SetTargetGraphic(Graphic* graphic) {
    _targetGraphic = graphic;
    Refresh();
}

void Control::SetTinted(bool isTinted) {
    _isTinted = isTinted;
    Refresh();
}

void Control::Refresh() {
    Graphic* graphic = TargetGraphic();
    if (!graphic || !IsRunning()) return;
    if (!_isTinted)
        graphic->SetTint({});
    else
        graphic->SetTint(!IsUsable() ? *_lockedTint : _isPressed ? *_pressedTint : Color::White);
}

void Control::OnCreated() {
    if (!TargetGraphic()) _targetGraphic = Object().Get<Graphic>();
}

void Control::OnDisabled() { _isPressed = false; }

void Control::OnPointerDown(const PointerEvent& event) {
    _isPressed = IsUsable();
    Refresh();
}

void Control::OnPointerUp(const PointerEvent& event) {
    _isPressed = false;
    Refresh();
}

} // namespace Tallow
