/*
 * Shows a row for each language and carries out the player's choice. A tap goes from the button to
 * the row, which first tells the list, so that the marks move, then has the service switch the
 * language, and last reloads the map. The list keeps its rows and fills them anew whenever it is
 * drawn.
 */
#include "framework/localization/LanguageList.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/scene/Template.h"

namespace Tallow {

REGISTER_COMPONENT(LocalizationItemView);
REGISTER_COMPONENT(LocalizationItemContentContainer);

void LocalizationItemView::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _button->Clicked() += Bind(this, &LocalizationItemView::Choose);
}

void LocalizationItemView::SetData(LocalizationLanguage language) {
    _languageItem = language;
    // The key is built from the enum's name: EN gives "EN_language", which is looked up in lower
    // case.
    _language->SetValue(LocalizationExtensions::Localize(EnumName(language) + "_language"));
    // The sprite's name holds the enum's number, so DE needs "5_language_icon". A new order of the
    // enum would mix up the flags.
    _icon->SetSprite(FindSprite(Format("{0}_language_icon", int(language))));
    _icon->SetNativeSize();
}

void LocalizationItemView::SetActive(bool isActive) {
    _currentState = isActive;
    _arrow->SetActive(!isActive);
    _check->SetActive(isActive);
}

void LocalizationItemView::Choose() {
    // A tap on the current language neither switches nor reloads anything.
    if (_currentState) return;
    _onButtonClick.Raise(_languageItem);
    QLog::LoggerOf<"LocalizationItemView">().Info("ReloadMapScene");
    LocalizationService->UpdateLanguage(_languageItem);
    ReloadMapScene->Execute();
}

void LocalizationItemContentContainer::OnCreated() { DIContainerShell::BuildUp(*this); }

void LocalizationItemContentContainer::Draw() {
    auto languages = LocalizationService->AppLanguages();
    for (size_t i = 0; i < languages.size(); ++i) {
        // A row is made and subscribed to only when the list has grown past those it has; a second
        // subscription would report each tap twice.
        if (i == _views.size()) {
            _views.push_back(
                Instantiate("Map/UI/Items/LocalizationItemView", &Object()).Get<LocalizationItemView>());
            _views.back()->OnButtonClick() += Bind(this, &LocalizationItemContentContainer::OnChosen);
        }
        _views[i]->SetData(languages[i]);
        _views[i]->SetInteractable(true);
        _views[i]->SetActive(languages[i] == LocalizationService->CurrentLanguage());
    }
}

void LocalizationItemContentContainer::OnChosen(LocalizationLanguage language) {
    _onItemClick.Raise();
    // The service still has the old language at this moment, so the marks follow the language that
    // was passed.
    for (const auto& view : _views) view->SetActive(view->LanguageItem() == language);
}

} // namespace Tallow
