#pragma once
#include "platform/interface/InputField.h"
#include "server/auth/AccessTokenReseter.h"
#include "server/calls/AccountCalls.h"
#include "toolkit/controls/CustomButton.h"

namespace Tallow {

/// The form on which the player writes to us, at most once a minute. An alert tells him how it went, also
/// when the form is gone by then.
class SendFeedBackComponent : public Component, public IDependent {
public:
    /// With whether the server has taken the message.
    Event<bool> OnSentFeedback;

    RectTransform& Rect() const { return RectTransform::Of(Object()); }
    /// An empty form for that topic. `onDelivered` hears of each message whether it has arrived, as the alert
    /// does.
    void Init(int topicId, Delegate<void(bool)> onDelivered);
    void DeactivateInputFields();
    /// A message that is on its way raises no event any more.
    void StopWaiting() { _sending.Clear(); }

    void OnCreated() override;
    void OnUpdate() override;

private:
    std::array<InputField*, 3> Fields() const { return {*_messageField, *_nameField, *_emailField}; }
    void SetKeyboardActive(bool isActive);
    void OnSendClick();
    Task<> Send(FeedBackRequest request);

    Field<Handle<InputField>> _messageField{this, "Message"}, _nameField{this, "Name"},
        _emailField{this, "Email"};
    Field<Handle<SceneObject>> _emailBorders{this, "EmailBorders"}, _root{this, "Root"},
        _sandboxNote{this, "SandboxNote"};
    Field<Handle<CustomButton>> _sendButton{this, "SendButton"};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::FeedBackApi> FeedBackApi{this};
    Dependency<Tallow::AccessTokenReseter> AccessTokenReseter{this};
    int _currentTopic = 0;
    Delegate<void(bool)> _onDelivered;
    bool _keyboardIsActive = false;
    ComponentTasks _sending{this};
};

} // namespace Tallow
