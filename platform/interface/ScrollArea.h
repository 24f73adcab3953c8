#pragma once
#include "platform/core/Delegate.h"
#include "platform/interface/PointerEvents.h"
#include "platform/interface/RectTransform.h"

namespace Tallow {

/// A window onto a child that is larger than itself. Dragged with a finger, the content follows, rolls on and
/// springs back at its ends. Usually the object also carries a `Mask`.
class ScrollArea : public Component, public IDragHandler, public IScrollHandler {
public:
    RectTransform* Content() const { return *_content; }
    void SetContent(RectTransform* content) { _content = content; }
    /// From 0 at the left and lower end to 1 at the right and upper end.
    glm::vec2 ScrollPosition() const;
    void SetScrollPosition(glm::vec2 position);
    /// Ends a roll.
    void Stop() { _velocity = {}; }

    void OnDragReady(const PointerEvent& event) override { Stop(); }
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;
    void OnDisabled() override;
    void OnLateUpdate() override;

private:
    Rect ContentArea() const;
    glm::vec2 Excess() const;
    void MoveBy(glm::vec2 distance);

    Field<Handle<RectTransform>> _content{this, "Content"};
    Field<bool> _isHorizontal{this, "Horizontal"};
    Field<bool> _isVertical{this, "Vertical", true};

    glm::vec2 _velocity{};       // units a second
    glm::vec2 _grip{}, _start{}; // pointer and content when the drag began
    glm::vec2 _last{};           // content in the last frame
    std::optional<int> _finger;  // that drags it
};

} // namespace Tallow
