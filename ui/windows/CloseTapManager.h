#pragma once
#include "platform/core/Delegate.h"
#include "platform/interface/PointerEvents.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Tells of the first tap since it was enabled or armed again, and of no other.
class BaseCloseTapManager : public Component {
public:
    void AddListener(Delegate<void()> onTap) { _tapEvent += std::move(onTap); }
    /// With the place on the screen where the finger went down.
    void AddListener(Delegate<void(glm::vec3)> onPress) { _pressEvent += std::move(onPress); }
    void ClearListeners();
    void RefreshInvokedValue() { _invoked = false; }

    void OnEnabled() override { RefreshInvokedValue(); }

protected:
    /// A position of zero is none.
    void InvokeEvent(glm::vec3 pressPosition);

private:
    Event<> _tapEvent;
    Event<glm::vec3> _pressEvent;
    bool _invoked = false;
};

/// For an area of the interface.
class CloseTapEventManager : public BaseCloseTapManager, public IClickHandler {
public:
    void OnPointerClick(const PointerEvent& event) override { InvokeEvent({event.PressPosition, 0}); }
};

} // namespace Tallow
