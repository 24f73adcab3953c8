#pragma once
#include "framework/container/Dependency.h"
#include "platform/core/Delegate.h"
#include "toolkit/RenderTexturesContainer.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// An effect that bends the picture has begun, or ended.
struct DistortionEffectEvent {
    bool Start = false;
};

/// Stands on an object whose shader reads "_GrabTexture".
class DistortionEffectStarter : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
};

/// Draws the board into the texture "_GrabTexture", only while an effect needs it.
class DistortionEffectController : public Component, public IDependent {
public:
    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDestroyed() override { _events.End(); }

private:
    Dependency<Tallow::RenderTexturesContainer> RenderTexturesContainer{this};
    Dependency<ICamerasContainer> CamerasContainer{this};

    void OnEffect(const DistortionEffectEvent& e);
    void Grab();

    Field<Handle<Camera>> grabCamera{this, "GrabCamera"};
    Subscription _events;
    int _activeEffects = 0;
    double _nextGrab = 0;
};

} // namespace Tallow
