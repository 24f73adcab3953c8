/*
 * Turns a message box's keys into texts, shows them and tells the chosen answer to its listener.
 * The model resolves the keys in Init; the view binds its buttons once in OnAwake and fills in
 * texts and buttons in OnShow.
 */
#include "town/windows/system/MessageBoxWindow.h"

#include "framework/localization/LocalizationContainer.h"

namespace Tallow {

REGISTER_COMPONENT(MessageBoxWindowView);

void MessageBoxWindowModel::Init() {
    BaseWindowModelWithData::Init();
    auto text = [](const std::string& key) {
        // An empty key, such as that of a button left out, skips the lookup.
        return key.empty() ? "" : LocalizationExtensions::Localize(key);
    };
    viewData = {.TitleText = text(modelData.TitleKey),
                .MessageText = text(modelData.MessageKey),
                .RefuseButtonText = text(modelData.NoButtonKey),
                .ConfirmButtonText = text(modelData.YesButtonKey),
                .OnRefuseListener = modelData.NoButtonListener,
                .OnConfirmListener = modelData.YesButtonListener,
                .NeedOkButton = modelData.NeedOkButton,
                .NeedNoButton = modelData.NeedNoButton};
}

void MessageBoxWindowView::OnAwake() {
    // Closing counts as refusing, even where the No button is hidden.
    OverrideCloseButtonHandler(Bind(this, &MessageBoxWindowView::Refuse));
    _cancelButton->AddListener(Bind(this, &MessageBoxWindowView::Refuse));
    _yesButton->AddListener(Bind(this, &MessageBoxWindowView::Confirm));
}

void MessageBoxWindowView::OnShow() {
    BaseWindowView::OnShow();
    _titleLabel->SetValue(viewData.TitleText);
    _messageLabel->SetValue(viewData.MessageText);
    _refuseButtonText->SetValue(viewData.RefuseButtonText);
    _confirmButtonText->SetValue(viewData.ConfirmButtonText);
    _yesButton->Object().SetActive(viewData.NeedOkButton);
    _cancelButton->Object().SetActive(viewData.NeedNoButton);
}

void MessageBoxWindowView::Answer(Delegate<void()> listener) {
    // The order lets a listener open a next window after this one was told to hide.
    HideClick_Handler();
    listener();
}

} // namespace Tallow
