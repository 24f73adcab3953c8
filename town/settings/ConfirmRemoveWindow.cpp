/*
 * Leads the player through two steps before it asks the service to delete the account. The model
 * fills in the localized texts, OnShow puts them on the labels and opens the first step, and the
 * yes button leads to the typing step. There the success button can be pressed only while the
 * typed word matches, and its handler sends the request.
 */
#include "town/settings/ConfirmRemoveWindow.h"

#include "framework/core/Outliving.h"
#include "framework/localization/LocalizationContainer.h"
#include "server/api/ReportFailure.h"
#include "toolkit/GameplaySettings.h"
#include "town/windows/system/SystemWindowsData.h"

namespace Tallow {

REGISTER_COMPONENT(ConfirmRemoveDataWindowView);

void ConfirmRemoveWindowDataModel::Init() {
    using LocalizationExtensions::Localize;
    BaseWindowModelWithoutData::Init();
    viewData = {.HeaderTest = Localize("remove_window_data_header"),
                .FirstMessage = Localize("remove_window_data_first_message"),
                .YesButtonText = Localize("remove_window_data_yes_button"),
                .NoButtonText = Localize("remove_window_data_no_button"),
                .ConfirmMessage = Format(Localize("remove_window_data_confirm_message"),
                                         GameplaySettings::ConfirmRemoveProfileWord),
                .ConfirmCancelButtonText = Localize("remove_window_data_confirm_cancel_button"),
                .ConfirmSuccessButtonText = Localize("remove_window_data_confirm_success_button")};
}

void ConfirmRemoveDataWindowView::OnAwake() {
    // Closing, refusing and cancelling share one handler, so all three ways out behave alike.
    const auto cancel = Bind(this, &ConfirmRemoveDataWindowView::CancelButtonListener);
    OverrideCloseButtonHandler(cancel);
    _noButton->AddListener(cancel);
    _cancelButton->AddListener(cancel);
    _yesButton->AddListener(Bind(this, &ConfirmRemoveDataWindowView::YesButtonListener));
    _successButton->AddListener([this] { Tasks().Run(SuccessButtonListener()); });
    _inputField->Changed() += Bind(this, &ConfirmRemoveDataWindowView::OnChangeInputValue);
}

void ConfirmRemoveDataWindowView::OnShow() {
    BaseWindowView::OnShow();
    // Each showing begins at the first step, even if the window was last left at the typing step.
    _confirmContainer->SetActive(true);
    _removeContainer->SetActive(false);
    _header->SetValue(viewData.HeaderTest);
    _firstMessage->SetValue(viewData.FirstMessage);
    _confirmMessage->SetValue(viewData.ConfirmMessage);
    const auto label = [](CustomButton& button, const std::string& text) {
        button.Object().Find("Label")->Get<Text>()->SetValue(text);
    };
    label(**_yesButton, viewData.YesButtonText);
    label(**_noButton, viewData.NoButtonText);
    label(**_cancelButton, viewData.ConfirmCancelButtonText);
    label(**_successButton, viewData.ConfirmSuccessButtonText);
}

void ConfirmRemoveDataWindowView::OnHide() {
    BaseWindowView::OnHide();
    _inputField->Deactivate();
}

void ConfirmRemoveDataWindowView::YesButtonListener() {
    _confirmContainer->SetActive(false);
    _removeContainer->SetActive(true);
    _inputField->SetValue("");
    // Set by hand, so that the button is locked from the start without relying on the cleared
    // field to report a change.
    _successButton->SetInteractable(false);
    // The field belongs to the step that was just turned on, so it gets the input only now.
    _inputField->Activate();
}

void ConfirmRemoveDataWindowView::OnChangeInputValue(const std::string& word) {
    // Case doesn't matter, but the rest must match exactly: if the word were "Yes", then "yes"
    // would do and "yes " with a space would not. Each change is checked anew, so spoiling a
    // correct word locks the button again.
    _successButton->SetInteractable(ToLower(word) == ToLower(GameplaySettings::ConfirmRemoveProfileWord));
}

Task<> ConfirmRemoveDataWindowView::SuccessButtonListener() {
    // The order matters: a hidden window returns before the flag is raised. A second tap during a
    // request finds the flag set and returns without sending another.
    if (!_isShown || std::exchange(_isActiveOblivion, true)) co_return;
    try {
        co_await Outliving(OblivionService->Oblivion());
    } catch (...) {
        ReportFailure(Log(), "Oblivion ");
        // Whatever the cause of the failure, the player sees the window about the connection.
        OpenWindowCommand->Execute<NoConnectionWindowModel>(ConnectionType::internet);
    }
    // Reached after success and failure alike, since the catch swallows the exception; without it
    // no further try would get past the check above.
    _isActiveOblivion = false;
}

void ConfirmRemoveDataWindowView::CancelButtonListener() {
    if (_isShown) CloseWindowCommand->Execute(true, 1);
}

} // namespace Tallow
