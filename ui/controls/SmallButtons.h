#pragma once
#include "platform/interface/Text.h"
#include "toolkit/controls/CustomButton.h"
#include "toolkit/input/Clickable.h"

namespace Tallow {

/// Makes a collider of the world a button.
class ObjectButton : public Component, public IClickable {
public:
    void AddListener(Delegate<void()> listener) { _onClick += std::move(listener); }
    void RemoveListener(const Delegate<void()>& listener) { _onClick -= listener; }
    void SetSingleListener(Delegate<void()> listener);
    void OnClick(glm::vec2) override { _onClick.Raise(); }

private:
    Event<> _onClick;
};

/// Puts a turning circle in the place of a pay button while the purchase runs.
class PaymentButtonComponent : public Component {
public:
    void EnableCircle() { SetBusy(true); }
    void DisableCircle() { SetBusy(false); }
    void OnUpdate() override;

private:
    void SetBusy(bool isBusy);

    Field<Handle<SceneObject>> _button{this, "Button", Optional}, _circle{this, "Circle", Optional};
    Field<float> _speed{this, "Speed", 5}; // degrees a frame
};

/// A tick box of two buttons: the upper one asks for the tick, and is gone while that is there.
class CheckButton : public Component {
public:
    Event<bool> OnButtonClick;

    void SetActive(bool isActive);
    bool CurrentState() const { return _currentState; }
    void OnCreated() override;

private:
    Field<Handle<CustomButton>> _button{this, "Button"}, _backButton{this, "BackButton"};
    Field<Handle<SceneObject>> _check{this, "Check"};
    bool _currentState = false;
    Subscription _clicks, _backClicks;
};

/// A picture with an amount.
class AwardObject : public Component {
public:
    void Init(std::shared_ptr<const Sprite> sprite, std::string text);

private:
    Field<Handle<Image>> _image{this, "Image"};
    Field<Handle<Text>> _value{this, "Value"};
};

} // namespace Tallow
