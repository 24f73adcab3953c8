#pragma once
#include "platform/core/Delegate.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Every press and lift of the first finger, in any scene, whatever is under it and whatever is blocked.
class IBasicInputGesters {
public:
    virtual ~IBasicInputGesters() = default;

    bool IsAutomatic = false;
    Event<> OnPointerDown;
    Event<> OnPointerUp;
    /// A press that meets neither the interface nor a collider.
    Event<> OnPointerDownOutside;
};

/// What the devices share. It survives the change of scenes.
class BasicInputGesters : public Component, public IBasicInputGesters {
public:
    void OnCreated() override;

protected:
    void PointerDown();
    void PointerUp() { OnPointerUp.Raise(); }
};

class MobileBasicInputGesters : public BasicInputGesters {
public:
    void OnUpdate() override;
};

/// The mouse is the first finger.
class EditorBasicInputGesters : public MobileBasicInputGesters {};

/// The hand of a test run: it presses once each time it is told to.
class TestInputGetter : public BasicInputGesters {
public:
    void OnUpdate() override;

private:
    Field<bool> _isAutomatic{this, "IsAutomatic"};
};

} // namespace Tallow
