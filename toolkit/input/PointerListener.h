#pragma once
#include "platform/core/Delegate.h"
#include "platform/interface/PointerEvents.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Tells what one finger does to its object. It is silent while several are down.
class PointerListener : public Component, public IPressHandler, public IClickHandler, public IHoverHandler {
public:
    Event<> OnPointerPressedEvent;
    /// Lifted, or gone off the object.
    Event<> OnPointerStopPressed;
    Event<> OnPointerClickEvent;

    void OnPointerDown(const PointerEvent&) override { Tell(OnPointerPressedEvent); }
    void OnPointerUp(const PointerEvent&) override { Tell(OnPointerStopPressed); }
    void OnPointerExit(const PointerEvent&) override { Tell(OnPointerStopPressed); }
    void OnPointerClick(const PointerEvent&) override { Tell(OnPointerClickEvent); }

private:
    static void Tell(const Event<>& event);
};

} // namespace Tallow
