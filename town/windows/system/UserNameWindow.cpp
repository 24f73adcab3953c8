/*
 * Takes the player's name from an input field that starts with the stored one. Check follows each
 * change and shows either the confirm button or its disabled twin. Confirming merely closes the
 * window, and OnHide does the storing.
 */
#include "town/windows/system/UserNameWindow.h"

namespace Tallow {

REGISTER_COMPONENT(UserNameWindowView);

void UserNameWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    viewData.PlayerName = UserDataContainer->playerData.PlayerName();
}

void UserNameWindowView::OnAwake() {
    _inputField->Changed() += [this](const std::string&) { Check(); };
    _confirmEnable->AddListener(Bind(this, &UserNameWindowView::HideClick_Handler));
    // Entering counts only while the confirm button is active, so it can't get round the least
    // length.
    _inputField->Entered() += [this](const std::string&) {
        if (_confirmEnable->Object().IsActive()) HideClick_Handler();
    };
}

void UserNameWindowView::OnShow() {
    BaseWindowView::OnShow();
    _inputField->SetValue(viewData.PlayerName);
    Check();
    _inputField->Activate();
}

void UserNameWindowView::OnHide() {
    _inputField->Deactivate();
    // Trimming serves the test alone; the name is handed on as typed.
    if (const std::string& name = _inputField->Value(); !Trim(name).empty()) {
        UserDataContainer->playerData.SetPlayerName(name);
        AmplitudeEventsProvider->EnterName(name);
    }
    BaseWindowView::OnHide();
}

void UserNameWindowView::OnWindowFocus(bool value) {
    BaseWindowView::OnWindowFocus(value);
    value ? _inputField->Activate() : _inputField->Deactivate();
}

void UserNameWindowView::Check() {
    // With NameLength at 2, "A" shows the disabled twin and "Al" the button.
    const bool isLongEnough = _inputField->Length() >= NameLength;
    _confirmEnable->Object().SetActive(isLongEnough);
    _confirmDisable->SetActive(!isLongEnough);
}

} // namespace Tallow
