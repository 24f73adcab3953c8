/*
 * Turns the first touch of a frame into a place on the board. `Update` stores that touch and
 * counts clicks, then `Processing` answers the engine's question from what was stored, so `Update`
 * has to come first. The derived class judges places in its hooks: it keeps the chip touched last
 * in `StartIndex` and leaves an answer in `TouchIndex`. The direction of a swap travels
 * separately, in `_direction`. The hand of a test run skips all this and repeats what it was
 * given.
 */
#include "match3/session/TouchControl.h"

#include "framework/container/DIContainerShell.h"
#include "match3/board/BoardGeometry.h"
#include "match3/session/hud/SettingsPanel.h"
#include "platform/core/Clock.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

bool BaseTouchControl::IsInTimeToClick() const { return Clock::Time() < _lastClickTime + TimeToClick; }

void BaseTouchControl::Update() {
    // The engine may ask several times a frame.
    if (std::exchange(_frame, Clock::FrameCount()) == Clock::FrameCount()) return;
    if (InputUtils::GetTouches().empty()) return;
    LastTouchInfo = InputUtils::GetTouches().front();
    _direction = LastTouchInfo.Direction();
    if (LastTouchInfo.Phase == TouchPhase::Began) CountClick();
}

// Another place, or 0.9 seconds or more since the last touch, starts again at 1. Taps on one place
// at 10.0, 10.5 and 11.2 seconds count 1, 2, 3, because each is measured from the one before. So
// the old time must be compared before it is overwritten.
void BaseTouchControl::CountClick() {
    const Index2D before = std::exchange(_clickIndex, IndexAt(LastTouchInfo.Position));
    _clickCount = _clickIndex == before && IsInTimeToClick() ? _clickCount + 1 : 1;
    _lastClickTime = Clock::Time();
}

Index2D BaseTouchControl::Processing(TouchFieldType type) {
    if (InputUtils::GetTouches().empty() || _field->IsLocked()) return Index2D::None;
    // Cleared for each question, or an old answer would be given again.
    TouchIndex = Index2D::None;
    switch (type) {
    case TouchFieldType::Click:
        if (LastTouchInfo.Phase == TouchPhase::Began) return Aimed();
        break;
    case TouchFieldType::Swipe: FollowFinger(); break;
    case TouchFieldType::DoubleClick:
        // Answered when the finger lifts, and only if the second tap was itself short: the time
        // runs from its coming down. Setting the count to 0 afterwards makes a third tap the first
        // of a new pair.
        if (LastTouchInfo.Phase != TouchPhase::Ended || _clickCount < 2 || !IsInTimeToClick()) break;
        DoubleClick();
        _clickCount = 0;
        break;
    }
    return TouchIndex;
}

void BaseTouchControl::FollowFinger() {
    if (LastTouchInfo.Phase == TouchPhase::Began) return TouchBegan(TouchFieldType::Swipe);
    // While a bonus is active, the touch has been noted above but becomes neither a tap nor a
    // swipe.
    if (BonusesProvider->IsActive()) return;
    // At a ratio of 1 the limit is 56: a finger lifted after 40 has tapped, one still moving at 60
    // swipes.
    const bool isTap = LastTouchInfo.Distance() < TouchLength();
    if (isTap && LastTouchInfo.Phase == TouchPhase::Ended) TapEnded();
    if (isTap || LastTouchInfo.Phase != TouchPhase::Moved) return;
    TouchSlot();
    // A swipe breaks the row of clicks, so a tap after it can't complete a double click.
    _clickCount = 0;
}

Index2D BaseTouchControl::Aimed() {
    TouchBegan(TouchFieldType::Click);
    // Holds `None` if the place wasn't valid. Taking it out keeps the target from becoming the
    // first chip of a later swap.
    return std::exchange(StartIndex, Index2D::None);
}

DefaultTouchControl::DefaultTouchControl(IGameWorkedGameFieldView& field) : BaseTouchControl(field) {
    DIContainerShell::BuildUp(*this);
}

Index2D DefaultTouchControl::IndexAt(glm::vec2 screenPoint) const {
    glm::vec3 point = CamerasContainer->WorldCamera().ScreenToWorld(glm::vec3(screenPoint, 0)) -
                      _field->Transform().Position();
    Index2D index = GameFieldHelper::WorldToIndex(point);
    if (point.y > 0) index.y = -index.y; // above the board, not its mirror image
    return index;
}

bool DefaultTouchControl::IsValid(Index2D index) const {
    const WindowsController* windows = WindowsController::Current();
    // Where there is no windows controller, no window counts as open.
    if (windows && windows->IsAnyWindowOpened()) return false;
    if (SettingsPanel->Covers(LastTouchInfo.Position)) return false;
    return !_field->IsTutorialActive || _field->IsActiveIndex(index);
}

void DefaultTouchControl::TouchBegan(TouchFieldType type) {
    Index2D index = IndexAt(LastTouchInfo.StartPosition);
    // The former place is kept for `TapEnded` to compare with. A touch that isn't valid stores
    // `None`, so the chip before it can't be paired with a later one.
    _indexBefore = std::exchange(StartIndex, IsValid(index) ? index : Index2D::None);
    if (StartIndex != Index2D::None && type == TouchFieldType::Swipe) _field->Touch(index);
}

void DefaultTouchControl::TouchSlot() {
    // A finger that came down on the locked board mustn't move a chip that was tapped earlier.
    if (StartIndex != IndexAt(LastTouchInfo.StartPosition)) return;
    Index2D index = IndexAt(LastTouchInfo.Position);
    // The answer is the chip where the swipe began. Emptying `StartIndex` lets one finger swipe
    // only once, as its further moves fail the check above. A finger still over its first chip is
    // looked at again with its next move.
    if (index != StartIndex && IsValid(index)) TouchIndex = std::exchange(StartIndex, Index2D::None);
}

/// A tap beside the chip tapped before swaps the two. Until it has ended, it may still become a swipe.
void DefaultTouchControl::TapEnded() {
    if (StartIndex != IndexAt(LastTouchInfo.StartPosition)) return;
    // From (3, 4) to (3, 3) the step is (0, 1), which is upwards. A diagonal neighbour adds up to
    // 2 and the same chip to 0; both are turned down, and the new chip stays in `StartIndex` for
    // the next tap.
    const glm::vec2 step(StartIndex.x - _indexBefore.x,
                         _indexBefore.y - StartIndex.y); // screen y grows upwards
    if (std::abs(step.x) + std::abs(step.y) != 1) return;
    _direction = DirectionOf(step);
    // The chip tapped first is the one that moves, towards the second.
    TouchIndex = _indexBefore;
    StartIndex = Index2D::None;
}

void DefaultTouchControl::DoubleClick() {
    Index2D index = IndexAt(LastTouchInfo.Position);
    if (!IsValid(index)) return;
    TouchIndex = index;
    // Otherwise the chip tapped twice would also count as the first half of a swap.
    StartIndex = Index2D::None;
}

void TestTouchControl::SetLastTouchInfo(const TouchInfo& touch, Index2D index) {
    LastTouchInfo = touch;
    TouchIndex = index;
    _direction = touch.Direction();
    IsAutomatic = true;
}

Index2D TestTouchControl::Processing(TouchFieldType type) {
    // With double clicks switched on, a finger just coming down is kept from the swipe question,
    // while the other questions still get the place.
    bool isTap = InputContainer::WithDoubleClick && LastTouchInfo.Phase == TouchPhase::Began;
    const bool isSilent = !IsAutomatic || _field->IsLocked() || (isTap && type == TouchFieldType::Swipe);
    return isSilent ? Index2D::None : TouchIndex;
}

} // namespace Tallow
