/*
 * Sorts the frame's fingers into one gesture, tells the objects of the world directly and returns
 * the rest as an InputFrame. The interface is asked first, then two fingers make a pinch, and only
 * a single finger over the world presses, moves or releases. A press remembers what may be clicked
 * and dragged; later frames confirm or drop it.
 */
#include "toolkit/input/CustomInput.h"

#include "platform/interface/EventSystem.h"

#include <glm/geometric.hpp>

namespace Tallow {

static bool IsLifted(const Finger& finger) { return finger.Phase >= TouchPhase::Ended; }

InputFrame MobileInput::Update(uint32_t layerMask) {
    // Copied: an object that is told may open a window, which takes fingers away.
    const std::vector<Finger> fingers(Touch::Fingers().begin(), Touch::Fingers().end());
    // Otherwise the next pinch would be measured against the last one's distance.
    if (fingers.size() < 2) _fingerDistance.reset();
    if (fingers.empty()) {
        _clickCandidate = nullptr;
        // Ends a drag whose lift was never seen.
        EndDrag();
        return {};
    }
    const Finger& finger = fingers[0];
    if (!finger.IsWheel && EventSystem::IsOverInterface(finger.Id)) return OverInterface(finger);
    if (fingers.size() > 1) return Pinch(finger, fingers[1]);
    if (finger.IsWheel) return {};
    switch (finger.Phase) {
    case TouchPhase::Began: return Press(finger, layerMask);
    case TouchPhase::Moved: return Move(finger);
    case TouchPhase::Stationary: return {.PointerHolds = true};
    case TouchPhase::Ended: return Release(finger, layerMask);
    // A cancelled touch ends the drag but clicks nothing.
    case TouchPhase::Canceled: EndDrag();
    }
    return {};
}

// Ignored without a finger down. If no drag has begun yet, OnDragBegin comes with the next move,
// not here.
void MobileInput::DragObject(IDraggable* draggable) {
    if (!Touch::Fingers().empty()) _dragged = draggable;
}

InputFrame MobileInput::OverInterface(const Finger& finger) {
    // A finger that has crossed the interface can no longer click. Its drag pauses here and ends
    // only with the lift.
    _clickCandidate = nullptr;
    if (IsLifted(finger)) EndDrag();
    return {.PointerUp = finger.Phase == TouchPhase::Ended, .PointerDown = finger.Phase == TouchPhase::Began};
}

InputFrame MobileInput::Pinch(const Finger& first, const Finger& second) {
    _clickCandidate = nullptr;
    if (IsLifted(first)) EndDrag();
    if (IsLifted(first) || IsLifted(second)) {
        _fingerDistance.reset();
        return {.PointerUp = second.Phase == TouchPhase::Ended && !second.IsWheel};
    }
    const float distance = glm::distance(first.Position, second.Position);
    // Closing from 300 to 280 pixels gives 20, spreading back gives -20. The first frame has no
    // earlier distance and gives 0.
    const float closed = std::exchange(_fingerDistance, distance).value_or(distance) - distance;
    // A jump from 500 to 250 is dropped, but the 250 is already stored, so the next frame measures
    // from there.
    return {.Scroll = std::abs(closed) < LongestPinchStep || second.IsWheel ? closed : 0};
}

InputFrame MobileInput::Press(const Finger& finger, uint32_t layerMask) {
    const auto hit = InputRaycaster->RayCast(layerMask, finger.Position);
    _clickCandidate = hit.Clickable;
    _pressPosition = finger.Position;
    _dragged = hit.Draggable;
    // Told last, so that a DragObject call made from inside is not overwritten by the hit's own
    // draggable.
    if (hit.PointerDown) hit.PointerDown->OnPointerDown();
    return {.PointerDownOutOfUI = true, .PointerDown = true};
}

// The limit on one frame's move is squared: a step of (3, 1) gives 10 and keeps the click, (3, 2)
// gives 13 and cancels it.
InputFrame MobileInput::Move(const Finger& finger) {
    // A slow pan, too: the object moves along and is still there when the finger is lifted.
    if (glm::dot(finger.Delta, finger.Delta) > moveThresholdToCancelClick ||
        glm::distance(finger.Position, _pressPosition) > EventSystem::DragDistance())
        _clickCandidate = nullptr;
    if (!_dragged) return {.FreeMove = finger.Delta};
    if (!std::exchange(_dragBegan, true)) _dragged->OnDragBegin();
    // Checked again, since OnDragBegin may have ended the drag or removed the object.
    if (_dragged) _dragged->OnDrag(CamerasContainer->WorldCamera().ScreenToWorld({finger.Position, 0}));
    return {};
}

// Looks again under the finger: a click needs the object of the press, still a candidate. If that
// fails and nothing there takes a pointer up, it is an empty click, even over a clickable object.
InputFrame MobileInput::Release(const Finger& finger, uint32_t layerMask) {
    const auto hit = InputRaycaster->RayCast(layerMask, finger.Position);
    InputFrame frame{.PointerUp = true};
    if (hit.Clickable && hit.Clickable == _clickCandidate)
        hit.Clickable->OnClick(finger.Position);
    else if (hit.PointerUp)
        hit.PointerUp->OnPointerUp();
    else
        frame.EmptyClick = true;
    EndDrag();
    return frame;
}

void MobileInput::EndDrag() {
    _dragBegan = false;
    // Emptied before the call, so a nested EndDrag finds nothing and the object hears of the end
    // once.
    if (const auto dragged = std::exchange(_dragged, nullptr)) dragged->OnDragEnd();
}

InputFrame EditorInput::Update(uint32_t layerMask) {
    InputFrame frame = MobileInput::Update(layerMask);
    // Replaces any pinch value. One wheel step of 1 gives -100, the same as two fingers spreading
    // by 100 pixels.
    frame.Scroll = EventSystem::IsOverInterface() ? 0 : Touch::Wheel() * -100;
    return frame;
}

} // namespace Tallow
