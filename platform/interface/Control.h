#pragma once
#include "platform/core/Delegate.h"
#include "platform/interface/Image.h"
#include "platform/interface/PointerEvents.h"

namespace Tallow {

/// The base of what the player presses, drags or types into.
class Control : public Component, public IPressHandler {
public:
    /// Its own switch and that of all groups above it.
    bool IsUsable() const;
    bool IsInteractable() const { return _isInteractable; }
    void SetInteractable(bool isInteractable);

    /// What shows its state; the first graphic on its object if its template names none.
    Graphic* TargetGraphic() const { return *_targetGraphic; }
    /// Whether the graphic is tinted while it is pressed or locked and has no picture for that.
    void SetTinted(bool isTinted);

    /// Shows the state anew.
    void Refresh();

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnCreated() override;
    void OnEnabled() override { Refresh(); }
    void OnDisabled() override;
    void OnFieldsSet() override { Refresh(); }

private:
    Field<bool> _isInteractable{this, "Interactable", true};
    Field<Handle<Graphic>> _targetGraphic{this, "TargetGraphic", Optional};
    Field<bool> _isTinted{this, "Tinted", true};
    Field<std::shared_ptr<const Sprite>> _pressedSprite{this, "PressedSprite"};
    Field<std::shared_ptr<const Sprite>> _lockedSprite{this, "LockedSprite"};
    Field<Handle<RectTransform>> _label{this, "Label", Optional}; // sinks with a pressed picture
    bool _isPressed = false;
    bool _isSunk = false;
};

} // namespace Tallow
