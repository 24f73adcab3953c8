#pragma once
#include "framework/container/Dependency.h"
#include "platform/interface/EventSystem.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// Keeps all fingers off the interface of its scene for as long as anyone holds a lock. The locks end with
/// the scene, whose scope must have the `EventSystem`.
class LockScreenView : public SingleScript<LockScreenView>, public IDependent {
public:
    /// With the spinner, which the first `Unlock` hides.
    void Lock();
    void Unlock();
    void LockInput();
    void UnlockInput();
    bool IsLocked() const { return _lockInputCounter != 0; }

    void OnCreated() override;

private:
    Field<Handle<SceneObject>> _spinnerView{this, "Spinner"};
    Dependency<Tallow::EventSystem> EventSystem{this};
    int _lockInputCounter = 0;
};

/// Turns its object while it is seen.
class SpinnerView : public Component {
public:
    void OnEnabled() override { Object().SetLocalAngles(glm::vec3(0)); }
    void OnUpdate() override;

private:
    Field<float> _speed{this, "Speed", 5}; // degrees a frame
};

} // namespace Tallow
