#include "platform/interface/ScrollArea.h"

#include "platform/core/Clock.h"
#include "platform/interface/Layout.h"

namespace Tallow {

REGISTER_COMPONENT(ScrollArea);

namespace {

constexpr float Friction = 2; // a roll loses this part of its speed a second, continuously
constexpr float Spring = 12;  // likewise for the distance beyond an end
constexpr float WheelDistance = 120;

/// Beyond an end the content follows less and less, never farther than the view is long.
float Stretched(float excess, float length) { return excess * length / (length + std::abs(excess) * 0.55f); }

} // namespace

/// In the coordinates of this object.
Rect ScrollArea::ContentArea() const {
    const Rect& area = Content()->Area();
    const glm::vec2 place = Content()->Object().LocalPosition();
    return {area.x + place.x, area.y + place.y, area.width, area.height};
}

/// How far the content must move to lie as it should at rest: filling the view, or at its left and upper end.
glm::vec2 ScrollArea::Excess() const {
    const Rect view = RectTransform::Of(Object()).Area(), content = ContentArea();
    const glm::vec2 low = view.Min() - content.Min(), high = view.Max() - content.Max();
    return {content.width <= view.width ? low.x : std::min(low.x, 0.f) + std::max(high.x, 0.f),
            content.height <= view.height ? high.y : std::min(low.y, 0.f) + std::max(high.y, 0.f)};
}

void ScrollArea::MoveBy(glm::vec2 distance) {
    distance *= glm::vec2(*_isHorizontal, *_isVertical);
    if (distance == glm::vec2(0)) return;
    Content()->SetPosition(Content()->Position() + distance);
}

glm::vec2 ScrollArea::ScrollPosition() const {
    const Rect view = RectTransform::Of(Object()).Area(), content = ContentArea();
    const glm::vec2 hidden = content.Size() - view.Size(), before = view.Min() - content.Min();
    return {hidden.x > 0 ? before.x / hidden.x : 0, hidden.y > 0 ? before.y / hidden.y : 1};
}

void ScrollArea::SetScrollPosition(glm::vec2 position) {
    Stop();
    Layout::Rebuild(); // rows may have just been added
    const Rect view = RectTransform::Of(Object()).Area(), content = ContentArea();
    const glm::vec2 hidden = glm::max(content.Size() - view.Size(), glm::vec2(0));
    MoveBy((ScrollPosition() - position) * hidden);
}

void ScrollArea::OnDragBegin(const PointerEvent& event) {
    if (!Content() || _finger) return;
    _finger = event.Finger;
    _grip = Object().WorldToLocal(event.WorldPosition());
    _start = _last = ContentArea().Min();
}

void ScrollArea::OnDrag(const PointerEvent& event) {
    if (_finger != event.Finger || !Content()) return;
    const glm::vec2 pointer = Object().WorldToLocal(event.WorldPosition());
    MoveBy(_start + pointer - _grip - ContentArea().Min());
    const glm::vec2 excess = Excess(), view = RectTransform::Of(Object()).Size();
    MoveBy(excess - glm::vec2(Stretched(excess.x, view.x), Stretched(excess.y, view.y)));
}

void ScrollArea::OnDragEnd(const PointerEvent& event) {
    if (_finger == event.Finger) _finger.reset();
}

void ScrollArea::OnScroll(const PointerEvent& event) {
    if (!Content()) return;
    Stop();
    const float distance = event.Scroll * WheelDistance;
    MoveBy(_isVertical ? glm::vec2(0, -distance) : glm::vec2(distance, 0));
    MoveBy(Excess());
}

void ScrollArea::OnDisabled() {
    _finger.reset();
    Stop();
}

void ScrollArea::OnLateUpdate() {
    const float seconds = Clock::UnscaledDeltaTime();
    if (!Content() || seconds <= 0) return;
    if (_finger) {
        const glm::vec2 place = ContentArea().Min();
        _velocity = glm::mix(_velocity, (place - _last) / seconds, std::min(seconds * 10, 1.f));
        _last = place;
        return;
    }
    const glm::vec2 excess = Excess();
    for (int axis = 0; axis < 2; ++axis) {
        if (excess[axis] != 0) _velocity[axis] = 0;
        if (std::abs(_velocity[axis]) < 10) _velocity[axis] = 0;
    }
    MoveBy(_velocity * seconds);
    _velocity *= std::exp(-Friction * seconds);
    // The last half unit in one step, so that it comes to rest.
    const glm::vec2 back = excess * (1 - std::exp(-Spring * seconds));
    MoveBy({std::abs(excess.x) < 0.5f ? excess.x : back.x, std::abs(excess.y) < 0.5f ? excess.y : back.y});
}

} // namespace Tallow
