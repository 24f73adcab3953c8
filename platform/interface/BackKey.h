#pragma once
#include "platform/core/Delegate.h"
#include "platform/scene/SceneObject.h"

union SDL_Event;

namespace Tallow {

/// Beside a button: the phone's back key, or Escape, clicks it wherever a finger could.
class BackKey : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override { _keys.End(); }

private:
    void Read(const SDL_Event& event);
    /// Nothing lies above its middle.
    bool IsInReach() const;

    Subscription _keys;
};

} // namespace Tallow
