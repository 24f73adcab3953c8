#pragma once
#include "platform/core/Delegate.h"
#include "platform/interface/PointerEvents.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Tells what one finger does to its object. It is silent while several are down. One that has moved drags
/// the world along, and neither holds nor clicks the object that stays under it.
class PointerListener : public Component,
                        public IPressHandler,
                        public IClickHandler,
                        public IHoverHandler,
                        public IDragHandler {
public:
    Event<> OnPointerPressedEvent;
    /// Lifted, moved, or gone off the object.
    Event<> OnPointerStopPressed;
    Event<> OnPointerClickEvent;

    void OnPointerDown(const PointerEvent&) override { Tell(OnPointerPressedEvent); }
    void OnPointerUp(const PointerEvent&) override { Tell(OnPointerStopPressed); }
    void OnPointerExit(const PointerEvent&) override { Tell(OnPointerStopPressed); }
    void OnPointerClick(const PointerEvent& event) override {
        if (!event.IsDragging) Tell(OnPointerClickEvent);
    }
    void OnDragBegin(const PointerEvent&) override { Tell(OnPointerStopPressed); }
    void OnDrag(const PointerEvent&) override {}

private:
    static void Tell(const Event<>& event);
};

} // namespace Tallow
