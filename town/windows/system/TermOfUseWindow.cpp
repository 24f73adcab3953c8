/*
 * Fills a window with localized texts and leads its three buttons to web pages or to a further
 * window. The model prepares the texts in Init and the view writes them to its labels in OnShow. A
 * tap goes from a button to an event of the view, and from there to the handler that the model
 * subscribed in Show. Closing runs through ReturnToSettings, so that the settings are open
 * afterwards.
 */
#include "town/windows/system/TermOfUseWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Text.h"
#include "platform/core/Waits.h"
#include "server/api/ConnectionReachability.h"
#include "server/transport/DefaultServerSettings.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

REGISTER_COMPONENT(TermOfuseWindowView);

void TermOfUseWindowModel::Init() {
    using LocalizationExtensions::Localize;
    BaseWindowModelWithoutData::Init();
    // The text for the version is a format, and the client's version is put into it here; the
    // others are used as they are.
    viewData = {.HeaderText = Localize("term_of_use_header"),
                .MessageText = Localize("term_of_use_message"),
                .BuildVersionText =
                    Format(Localize("term_of_use_build_version"), DefaultServerSettings::ClientVersion()),
                .TermOfUseText = Localize("term_of_use_term_button"),
                .PolicyText = Localize("term_of_use_policy_button"),
                .RemoveProfileText = Localize("term_of_use_remove_button")};
}

void TermOfUseWindowModel::Show() {
    BaseWindowModelWithoutData::Show();
    // The subscriptions are kept until Hide clears them. Without that, a second Show would add a
    // second set, and one tap would open the page twice.
    _subscriptions.push_back(windowView->OnTermOfUse.Subscribe(
        [] { DefaultServerSettings::OpenPage(DefaultServerSettings::TermOfUsePath()); }));
    _subscriptions.push_back(windowView->OnPolicy.Subscribe(
        [] { DefaultServerSettings::OpenPage(DefaultServerSettings::PrivatePolicyPath()); }));
    _subscriptions.push_back(windowView->OnRemoveProfile.Subscribe(
        Bind(this, &TermOfUseWindowModel::OnRemoveProfileButtonListener)));
}

void TermOfUseWindowModel::Hide() {
    BaseWindowModelWithoutData::Hide();
    _subscriptions.clear();
}

void TermOfUseWindowModel::OnRemoveProfileButtonListener() {
    // The removal needs a connection, so without one a message with nothing but an OK button takes
    // its place.
    if (ConnectionReachability::InternetConnectionOn())
        return OpenWindowCommand->Execute<ConfirmRemoveWindowDataModel>();
    OpenWindowCommand->Execute<MessageBoxWindowModel>({.TitleKey = "m_box_connection_header",
                                                       .MessageKey = "m_box_connection_message",
                                                       .YesButtonKey = "m_box_connection_ok_button",
                                                       .NeedOkButton = true});
}

void TermOfuseWindowView::OnAwake() {
    _termOfUseButton->AddListener([this] { OnTermOfUse.Raise(); });
    _policyButton->AddListener([this] { OnPolicy.Raise(); });
    _removeProfileButton->AddListener([this] { OnRemoveProfile.Raise(); });
    // The close button is led to the same handler, so it brings the settings back too.
    OverrideCloseButtonHandler(Bind(this, &TermOfuseWindowView::HideTap_Handler));
}

void TermOfuseWindowView::OnShow() {
    BaseWindowView::OnShow();
    _headerText->SetValue(viewData.HeaderText);
    _messageText->SetValue(viewData.MessageText);
    _buildVersionLabel->SetValue(viewData.BuildVersionText);
    _termOfUseLabel->SetValue(viewData.TermOfUseText);
    _policyLabel->SetValue(viewData.PolicyText);
    _removeProfileLabel->SetValue(viewData.RemoveProfileText);
}

Task<> TermOfuseWindowView::ReturnToSettings() {
    HideClick_Handler();
    // The check below has to wait for the closing window to uncover what lies beneath; made at
    // once, it could miss the settings and open them a second time.
    co_await RealMilliseconds(300);
    // Opened from the settings, it has uncovered them by itself.
    if (!WindowsController::IsOpened<SettingsWindowModel>())
        OpenWindowCommand->Execute<SettingsWindowModel>();
}

} // namespace Tallow
