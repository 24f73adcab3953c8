#pragma once
#include "framework/localization/LocalizationContainer.h"
#include "platform/interface/Text.h"
#include "toolkit/controls/CustomButton.h"

/// The small parts of the settings window.
namespace Tallow {

/// A switch with a mark that shows while it is off.
class SettingsToggleButton : public Component {
public:
    void Init(bool isOn, Delegate<void(bool)> onChanged);

private:
    Field<Handle<CustomToggleButton>> _toggle{this, "Toggle"};
    Field<Handle<SceneObject>> _toggledOffIcon{this, "OffIcon"};
};

/// The switch of the notifications, which doesn't turn itself: the system may say no.
class NotificationButtonComponent : public Component {
public:
    Event<>& ButtonClick() { return _button->Clicked(); }
    void Init(bool isOff, bool interactableButton);

private:
    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<Handle<SceneObject>> _container{this, "OffIcon"};
};

/// The name and the flag of the player's language.
class LanguageViewComponent : public Component {
public:
    void InitView() { DrawView(LocalizationContainer::CurrentLanguage()); }
    void OnCreated() override;

private:
    void DrawView(LocalizationLanguage language);

    Field<Handle<Text>> _languageLabel{this, "Label"};
    Field<Handle<Image>> _languageIcon{this, "Icon"};
};

/// Two looks for the `Toggle` on its object; each shows what a tap would do.
class SettigsToggle : public Component {
public:
    void OnCreated() override;

private:
    void OnValueChanged(bool isOn);

    Field<Handle<SceneObject>> _enableContainer{this, "Enable"}, _disableContainer{this, "Disable"};
};

} // namespace Tallow
