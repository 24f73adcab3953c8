#pragma once
#include "platform/motion/Animator.h"
#include "platform/scene/SceneObject.h"
#include "toolkit/controls/ItemsActivator.h"

namespace Tallow {

/// Shows one of two objects.
class ToggleObject : public Component {
public:
    void SetActive(bool value);

private:
    Field<Handle<SceneObject>> _active{this, "Active"}, _inactive{this, "Inactive"};
};

/// The same as one of a row of items.
class StateObject : public ToggleObject, public IActivatable {
public:
    void Activate() override { SetActive(true); }
    void SetActive(bool value) override { ToggleObject::SetActive(value); }
};

/// An item whose animator shows its state, once its object has had a late update.
class AnimatedStateObject : public Component, public IActivatable {
public:
    void Activate() override { Tasks().Run(PlayActivation()); }
    void SetActive(bool value) override;

private:
    Task<> PlayActivation();
    Task<> PlayState();

    Field<Handle<Animator>> _animator{this, "Animator"};
    bool _state = false;
};

} // namespace Tallow
