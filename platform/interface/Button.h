#pragma once
#include "platform/interface/Control.h"

namespace Tallow {

/// Something to click.
class Button : public Control, public IClickHandler {
public:
    /// Raised by each click while the button can be used.
    Event<>& Clicked() { return _clicked; }

    void OnPointerClick(const PointerEvent& event) override;

private:
    Event<> _clicked;
};

/// A switch that each click turns over.
class Toggle : public Control, public IClickHandler {
public:
    bool IsOn() const { return _isOn; }
    /// Raises `Changed` if it was the other way round.
    void SetOn(bool isOn);
    Event<bool>& Changed() { return _changed; }

    void OnPointerClick(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnFieldsSet() override;

private:
    void ShowState();

    Field<bool> _isOn{this, "On"};
    Field<Handle<SceneObject>> _mark{this, "Mark", Optional};       // active while it is on
    Field<Handle<SceneObject>> _offMark{this, "OffMark", Optional}; // active while it is off
    Event<bool> _changed;
};

} // namespace Tallow
