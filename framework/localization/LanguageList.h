#pragma once
#include "framework/commands/Commands.h"
#include "framework/container/Dependency.h"
#include "framework/localization/LocalizationService.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Tallow {

/// Loads the town anew, so that every screen is built in the new language.
class IReloadMapCommand : public ICommand {};

/// One language in the list, chosen by a tap on its row: its name, its flag, and an arrow, or a mark if it is
/// the current one.
class LocalizationItemView : public Component, public IDependent {
public:
    void SetData(LocalizationLanguage language);
    /// Whether it is the current language.
    void SetActive(bool isActive);
    bool CurrentState() const { return _currentState; }
    LocalizationLanguage LanguageItem() const { return _languageItem; }
    void SetInteractable(bool isInteractable) { _button->SetInteractable(isInteractable); }
    Event<LocalizationLanguage>& OnButtonClick() { return _onButtonClick; }

    void OnCreated() override;

private:
    void Choose();

    Field<Handle<Text>> _language{this, "Language"};
    Field<Handle<Button>> _button{this, "Button"};
    Field<Handle<SceneObject>> _arrow{this, "Arrow"}, _check{this, "Check"};
    Field<Handle<Image>> _icon{this, "Icon"};
    Dependency<ILocalizationService> LocalizationService{this};
    Dependency<IReloadMapCommand> ReloadMapScene{this};

    Event<LocalizationLanguage> _onButtonClick;
    LocalizationLanguage _languageItem{};
    bool _currentState = false;
};

/// The list of the game's languages.
class LocalizationItemContentContainer : public Component, public IDependent {
public:
    /// Fills the list, or brings it up to date.
    void Draw();
    /// Raised when a language was chosen; the change is on its way.
    Event<>& OnItemClick() { return _onItemClick; }

    void OnCreated() override;

private:
    void OnChosen(LocalizationLanguage language);

    Dependency<ILocalizationService> LocalizationService{this};
    std::vector<Handle<LocalizationItemView>> _views;
    Event<> _onItemClick;
};

} // namespace Tallow
