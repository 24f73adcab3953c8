#pragma once
#include "platform/core/Delegate.h"
#include "platform/interface/PointerEvents.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Tells what a single finger does to its object while it rests there. One that moves drags the world along,
/// and with a second one it pinches: then it neither holds nor clicks the object that stays under it.
class PointerListener : public Component,
                        public IPressHandler,
                        public IClickHandler,
                        public IHoverHandler,
                        public IDragHandler {
public:
    Event<> OnPointerPressedEvent;
    /// Lifted, moved, joined by another, or gone off the object.
    Event<> OnPointerStopPressed;
    Event<> OnPointerClickEvent;

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override { OnPointerStopPressed.Raise(); }
    void OnPointerExit(const PointerEvent&) override { OnPointerStopPressed.Raise(); }
    void OnPointerClick(const PointerEvent&) override;
    void OnDragBegin(const PointerEvent&) override { GiveUp(); }
    void OnDrag(const PointerEvent&) override {}
    void OnUpdate() override;

private:
    void GiveUp();

    bool _isResting = false; // the finger that came down here
};

} // namespace Tallow
