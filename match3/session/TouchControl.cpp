#include "match3/session/TouchControl.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "match3/session/BonusesProvider.h"
#include "platform/core/Clock.h"
#include "ui/windows/WindowEvents.h"

#include <cmath>
#include <glm/geometric.hpp>

namespace Tallow {

static constexpr float CellSize = 112, SwipeLength = 56;

float TouchInfo::Distance() const { return glm::distance(StartPosition, Position); }

static TouchDirection DirectionOf(glm::vec2 way) {
    if (std::abs(way.x) > std::abs(way.y)) return way.x < 0 ? TouchDirection::Left : TouchDirection::Right;
    return way.y < 0 ? TouchDirection::Bottom : TouchDirection::Top;
}

TouchDirection TouchInfo::Direction() const { return DirectionOf(TotalDeltaPosition()); }

BaseTouchControl::BaseTouchControl(IGameWorkedGameFieldView& field) : _field(&field) {
    DIContainerShell::BuildUp(*this);
    _touchLength = ResolutionManager->RenderDefaultRatio() * SwipeLength;
}

void BaseTouchControl::Update() {
    auto fingers = Touch::Fingers();
    if (fingers.empty()) return _touch.reset();
    const Finger& finger = fingers.front();
    glm::vec2 start = finger.Phase == TouchPhase::Began || !_touch ? finger.Position : _touch->StartPosition;
    _touch = TouchInfo{finger.Position, start, finger.Phase, finger.Id};
    if (finger.Phase != TouchPhase::Began) return;
    if (Clock::Time() >= _lastClickTime + TimeToClick) _clickCount = 0;
    _lastClickTime = Clock::Time();
    ++_clickCount;
}

void BaseTouchControl::ResetClicks() {
    _clickCount = 0;
    _lastClickTime = 0;
}

Index2D BaseTouchControl::Processing(TouchFieldType type) {
    if (!_touch || _field->IsLocked()) return Index2D::None;
    TouchIndex = Index2D::None;
    switch (_touch->Phase) {
    case TouchPhase::Began:
        _direction = _touch->Direction();
        TouchBegan(*_touch, type);
        return type == TouchFieldType::Click ? StartIndex : TouchIndex;
    case TouchPhase::Moved:
        if (type != TouchFieldType::Swipe || _touch->Distance() < _touchLength || BonusesProvider->IsActive()) break;
        _direction = _touch->Direction();
        TouchSlot(*_touch);
        ResetClicks();
        break;
    case TouchPhase::Ended:
    case TouchPhase::Canceled:
        if (type != TouchFieldType::DoubleClick || _clickCount < 2 || Clock::Time() >= _lastClickTime + TimeToClick) break;
        DoubleClick(*_touch);
        ResetClicks();
        break;
    default: break;
    }
    return TouchIndex;
}

DefaultTouchControl::DefaultTouchControl(IGameWorkedGameFieldView& field) : BaseTouchControl(field) {
    DIContainerShell::BuildUp(*this);
    _opening = EventsBus::Listen<OpenWindowEvent>([this] { _isWindowOpen = true; });
    _closing = EventsBus::Listen<CloseWindowEvent>([this] { _isWindowOpen = false; });
}

Index2D DefaultTouchControl::IndexAt(glm::vec2 screenPoint) const {
    glm::vec3 point = CamerasContainer->WorldCamera().ScreenToWorld(glm::vec3(screenPoint, 0)) - _field->Transform().Position();
    return {int(std::nearbyint(point.x / CellSize)), int(std::nearbyint(-point.y / CellSize))};
}

bool DefaultTouchControl::IsValid(Index2D index) const {
    return !_isWindowOpen && (!_field->IsTutorialActive || _field->IsActiveIndex(index));
}

void DefaultTouchControl::TouchBegan(const TouchInfo& touch, TouchFieldType type) {
    Index2D index = IndexAt(touch.StartPosition);
    if (!IsValid(index)) {
        StartIndex = Index2D::None;
        return;
    }
    if (type == TouchFieldType::Swipe) _field->Touch(index);
    glm::vec2 step(index.x - StartIndex.x, StartIndex.y - index.y); // screen y grows upwards
    if (std::abs(step.x) + std::abs(step.y) == 1) {
        // A tap beside the chip tapped before swaps the two.
        _direction = DirectionOf(step);
        TouchIndex = std::exchange(StartIndex, Index2D::None);
    } else {
        StartIndex = index;
    }
}

void DefaultTouchControl::TouchSlot(const TouchInfo& touch) {
    Index2D index = IndexAt(touch.Position);
    if (index != StartIndex && IsValid(index)) TouchIndex = std::exchange(StartIndex, Index2D::None);
}

void DefaultTouchControl::DoubleClick(const TouchInfo& touch) {
    Index2D index = IndexAt(touch.Position);
    if (!IsValid(index)) return;
    TouchIndex = index;
    StartIndex = Index2D::None;
}

} // namespace Tallow
