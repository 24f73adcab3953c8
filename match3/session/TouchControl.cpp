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

void BaseTouchControl::CountClick() {
    const Index2D before = std::exchange(_clickIndex, IndexAt(LastTouchInfo.Position));
    _clickCount = _clickIndex == before && IsInTimeToClick() ? _clickCount + 1 : 1;
    _lastClickTime = Clock::Time();
}

Index2D BaseTouchControl::Processing(TouchFieldType type) {
    if (InputUtils::GetTouches().empty() || _field->IsLocked()) return Index2D::None;
    TouchIndex = Index2D::None;
    switch (LastTouchInfo.Phase) {
    case TouchPhase::Began:
        if (type == TouchFieldType::Click) return Aimed();
        TouchBegan(type);
        break;
    case TouchPhase::Stationary: break;
    case TouchPhase::Moved:
        if (type != TouchFieldType::Swipe || BonusesProvider->IsActive()) break;
        if (LastTouchInfo.Distance() < TouchLength()) break;
        TouchSlot();
        _clickCount = 0;
        break;
    case TouchPhase::Ended:
    case TouchPhase::Canceled:
        if (type != TouchFieldType::DoubleClick || _clickCount < 2 || !IsInTimeToClick()) break;
        DoubleClick();
        _clickCount = 0;
        break;
    }
    return TouchIndex;
}

Index2D BaseTouchControl::Aimed() {
    StartIndex = Index2D::None;
    TouchBegan(TouchFieldType::Click);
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
    if (windows && windows->IsAnyWindowOpened()) return false;
    if (SettingsPanel->Covers(LastTouchInfo.Position)) return false;
    return !_field->IsTutorialActive || _field->IsActiveIndex(index);
}

void DefaultTouchControl::TouchBegan(TouchFieldType type) {
    Index2D index = IndexAt(LastTouchInfo.StartPosition);
    Index2D before = std::exchange(StartIndex, IsValid(index) ? index : Index2D::None);
    if (StartIndex == Index2D::None) return;
    if (type == TouchFieldType::Swipe) _field->Touch(index);

    // A tap beside the chip tapped before swaps the two.
    glm::vec2 step(index.x - before.x, before.y - index.y); // screen y grows upwards
    if (std::abs(step.x) + std::abs(step.y) != 1) return;
    _direction = DirectionOf(step);
    TouchIndex = before;
    StartIndex = Index2D::None;
}

void DefaultTouchControl::TouchSlot() {
    // A finger that came down on the locked board mustn't move a chip that was tapped earlier.
    if (StartIndex != IndexAt(LastTouchInfo.StartPosition)) return;
    Index2D index = IndexAt(LastTouchInfo.Position);
    if (index != StartIndex && IsValid(index)) TouchIndex = std::exchange(StartIndex, Index2D::None);
}

void DefaultTouchControl::DoubleClick() {
    Index2D index = IndexAt(LastTouchInfo.Position);
    if (!IsValid(index)) return;
    TouchIndex = index;
    StartIndex = Index2D::None;
}

void TestTouchControl::SetLastTouchInfo(const TouchInfo& touch, Index2D index) {
    LastTouchInfo = touch;
    TouchIndex = index;
    _direction = touch.Direction();
    IsAutomatic = true;
}

Index2D TestTouchControl::Processing(TouchFieldType type) {
    bool isTap = InputContainer::WithDoubleClick && LastTouchInfo.Phase == TouchPhase::Began;
    const bool isSilent = !IsAutomatic || _field->IsLocked() || (isTap && type == TouchFieldType::Swipe);
    return isSilent ? Index2D::None : TouchIndex;
}

} // namespace Tallow
