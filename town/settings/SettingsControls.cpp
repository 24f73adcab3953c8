/*
 * Keeps the small controls of the settings in step with their values. The sound and music switch
 * passes changes on to its owner, the notification button only shows the state it is given, and
 * the other two redraw when the language or their toggle changes.
 */
#include "town/settings/SettingsControls.h"

namespace Tallow {

REGISTER_COMPONENT(SettingsToggleButton);
REGISTER_COMPONENT(NotificationButtonComponent);
REGISTER_COMPONENT(LanguageViewComponent);
REGISTER_COMPONENT(SettigsToggle);

void SettingsToggleButton::Init(bool isOn, Delegate<void(bool)> onChanged) {
    // Sets the icon for the initial state; later changes reach it through the callback below.
    _toggledOffIcon->SetActive(!isOn);
    _toggle->Init(isOn, [this, onChanged](bool value) {
        _toggledOffIcon->SetActive(!value);
        onChanged(value);
    });
}

void NotificationButtonComponent::Init(bool isOff, bool interactableButton) {
    _container->SetActive(isOff);
    _button->SetInteractable(interactableButton);
}

void LanguageViewComponent::OnCreated() {
    LocalizationContainer::ChangeLanguage() += Bind(this, &LanguageViewComponent::DrawView);
}

void LanguageViewComponent::DrawView(LocalizationLanguage language) {
    // The key comes from the enum's name and the sprite from its number: a language Abc with
    // number 3 needs abc_language and 3_language_icon. Renaming or renumbering the enum therefore
    // calls for new resources.
    _languageLabel->SetValue(LocalizationExtensions::Localize(ToLower(EnumName(language)) + "_language"));
    _languageIcon->SetSprite(FindSprite(Format("{0}_language_icon", int(language))));
    // Follows the sprite, because the size is taken from it.
    _languageIcon->SetNativeSize();
}

void SettigsToggle::OnCreated() {
    Object().Get<Toggle>()->Changed() += Bind(this, &SettigsToggle::OnValueChanged);
}

void SettigsToggle::OnValueChanged(bool isOn) {
    _enableContainer->SetActive(!isOn);
    _disableContainer->SetActive(isOn);
}

} // namespace Tallow
