/*
 * Keeps whether a control is pressed and shows that, and whether it can be used, on its graphic.
 * Pointer events, switches and groups all lead to Refresh, which works out the look anew from the
 * current state.
 */
#include "platform/interface/Control.h"

#include "platform/interface/Canvas.h"

namespace Tallow {
namespace {

constexpr float SinkingDepth = 6;
constexpr Color PressedTint{0.82f, 0.82f, 0.82f, 1}, LockedTint{0.75f, 0.75f, 0.75f, 0.6f};

} // namespace

bool Control::IsUsable() const {
    if (!_isInteractable || !IsRunning()) return false;
    // One running group that isn't interactable bars everything below it, however the inner ones
    // are set.
    for (const SceneObject* object = &Object(); object; object = object->Parent())
        if (auto* group = object->Get<CanvasGroup>(); group && group->IsRunning() && !group->IsInteractable())
            return false;
    return true;
}

void Control::SetInteractable(bool isInteractable) {
    _isInteractable = isInteractable;
    Refresh();
}

void Control::SetTinted(bool isTinted) {
    _isTinted = isTinted;
    Refresh();
}

void Control::Refresh() {
    Graphic* graphic = TargetGraphic();
    if (!graphic || !IsRunning()) return;
    const bool isLocked = !IsUsable();
    std::shared_ptr<const Sprite> picture = isLocked     ? *_lockedSprite
                                            : _isPressed ? *_pressedSprite
                                                         : nullptr;
    const bool isTinted = _isTinted && !picture;
    graphic->SetTint(isTinted && isLocked ? LockedTint : isTinted && _isPressed ? PressedTint : Color::White);
    // Worked out before the picture is moved away below.
    const bool isSunk = _isPressed && picture;
    if (auto* image = dynamic_cast<Image*>(graphic)) image->SetStandIn(std::move(picture));
    // The label moves only when the sunk state changes, or repeated calls would push it 6 further
    // each time.
    if (isSunk != std::exchange(_isSunk, isSunk) && *_label)
        (*_label)->SetPosition((*_label)->Position() + glm::vec2(0, isSunk ? -SinkingDepth : SinkingDepth));
}

void Control::OnCreated() {
    if (!TargetGraphic()) _targetGraphic = Object().Get<Graphic>();
}

void Control::OnDisabled() { _isPressed = false; }

void Control::OnPointerDown(const PointerEvent& event) {
    // A press on a locked control isn't remembered, so unlocking it under the finger doesn't show
    // it as pressed.
    _isPressed = IsUsable();
    Refresh();
}

void Control::OnPointerUp(const PointerEvent& event) {
    _isPressed = false;
    Refresh();
}

} // namespace Tallow
