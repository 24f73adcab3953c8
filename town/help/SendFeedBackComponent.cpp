/*
 * Collects a message and an optional address, checks them, sends them to the server and tells the
 * player the outcome. OnSendClick builds the request and starts Send, which waits for Deliver.
 * Deliver runs apart from the form, so its callback and alert come even if the form is gone, while
 * the event needs a form that still waits. Init has to run before each use, since it sets the
 * topic and the callback and empties the message.
 */
#include "town/help/SendFeedBackComponent.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/Outliving.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/interface/Touch.h"
#include "platform/system/NativeDialog.h"
#include "server/api/ReportFailure.h"
#include "server/transport/DefaultServerSettings.h"
#include "town/help/FeedbackText.h"

namespace Tallow {

REGISTER_COMPONENT(SendFeedBackComponent);

namespace {

void Alert(std::string_view titleKey, std::string_view messageKey) {
    using LocalizationExtensions::Localize;
    NativeDialog::Show(Localize(titleKey), Localize(messageKey), {{Localize("ok_message_alert_button")}});
}

// Takes what it needs as arguments and touches nothing of the form, which may be gone by the end.
Task<bool> Deliver(FeedBackRequest request, Delegate<void(bool)> onDelivered, Reference<FeedBackApi> api,
                   Reference<AccessTokenReseter> tokens) {
    bool isSent = false;
    try {
        isSent = (co_await api->Execute(request)).result == 1;
        if (!isSent) Log().Error("Fail sent feedback");
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(Log(), "Fail sent feedback. ");
        // The token is reset for later calls; this message is not sent again.
        tokens->ResetToken();
    } catch (...) {
        ReportFailure(Log(), "Fail sent feedback. ");
    }
    if (onDelivered) onDelivered(isSent);
    isSent ? Alert("title_send_message_alert", "description_send_message_alert")
           : Alert("title_fail_message_alert", "description_fail_message_alert");
    co_return isSent;
}

} // namespace

void SendFeedBackComponent::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _sendButton->AddListener(Bind(this, &SendFeedBackComponent::OnSendClick));
    // Marks an address that has text but no @ yet: "ann" is marked, "" and "ann@" are not.
    _emailField->Changed() += [this](const std::string& address) {
        _emailBorders->SetActive(!address.empty() && address.find('@') == address.npos);
    };
    for (InputField* field : Fields()) field->Began() += [this] { SetKeyboardActive(true); };
}

void SendFeedBackComponent::Init(int topicId, Delegate<void(bool)> onDelivered) {
    _currentTopic = topicId;
    _onDelivered = std::move(onDelivered);
    _sandboxNote->SetActive(DefaultServerSettings::IsSandbox());
    _nameField->SetValue(UserDataContainer->playerData.PlayerName());
    _messageField->SetValue("");
    _emailField->SetValue("");
    _messageField->Activate();
}

void SendFeedBackComponent::DeactivateInputFields() {
    for (InputField* field : Fields()) field->Deactivate();
}

/// A field is left when the finger goes down, and the next taken when it goes up: in between nothing may move
/// away beneath it.
void SendFeedBackComponent::OnUpdate() {
    if (Touch::Fingers().empty() && std::ranges::none_of(Fields(), &InputField::IsActive))
        SetKeyboardActive(false);
}

void SendFeedBackComponent::SetKeyboardActive(bool isActive) {
    constexpr float Rise = 100, Duration = 0.15f;
    // The move is relative: without the check a second Began would raise the form by another 100.
    if (std::exchange(_keyboardIsActive, isActive) != isActive)
        Tween::LocalMoveBy(**_root, {0, isActive ? Rise : -Rise, 0}, Duration);
}

void SendFeedBackComponent::OnSendClick() {
    GeneralData& general = UserDataContainer->generalData;
    if (!general.ReadyToSendFeedBack()) return Alert("title_fail_message_alert", "_too_many_requests");
    if (!FeedbackText::IsWorthSending(_messageField->Value()))
        return Log().Warn("Not validated input string");
    // Counted from here, before the answer is known: a failed delivery also starts the wait, a
    // text refused above doesn't.
    general.SetTimeFromLastSendFeedBack();
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
    FeedBackRequest request{.text = FeedbackText::Escape(_messageField->Value()), .category = _currentTopic};
    // An address that doesn't pass is left out, and the message still goes.
    if (FeedbackText::IsEmailAddress(_emailField->Value())) request.email = _emailField->Value();
    _sending.Run(Send(std::move(request)));
}

Task<> SendFeedBackComponent::Send(FeedBackRequest request) {
    OnSentFeedback.Raise(
        co_await Outliving(Deliver(std::move(request), _onDelivered, FeedBackApi, AccessTokenReseter)));
}

} // namespace Tallow
