/*
 * Turns pointer clicks into events for a button and for a switch, both of which ignore them while
 * they can't be used.
 */
#include "platform/interface/Button.h"

namespace Tallow {

REGISTER_COMPONENT(Button);
REGISTER_COMPONENT(Toggle);

void Button::OnPointerClick(const PointerEvent& event) {
    if (IsUsable()) _clicked.Raise();
}

void Toggle::OnPointerClick(const PointerEvent& event) {
    if (IsUsable()) SetOn(!IsOn());
}

void Toggle::SetOn(bool isOn) {
    if (_isOn == isOn) return;
    // State and marks change before the event, so listeners already meet the new state.
    _isOn = isOn;
    ShowState();
    _changed.Raise(isOn);
}

void Toggle::OnEnabled() {
    Control::OnEnabled();
    ShowState();
}

void Toggle::OnFieldsSet() {
    Control::OnFieldsSet();
    ShowState();
}

void Toggle::ShowState() {
    if (*_mark) (*_mark)->SetActive(_isOn);
    if (*_offMark) (*_offMark)->SetActive(!_isOn);
}

} // namespace Tallow
