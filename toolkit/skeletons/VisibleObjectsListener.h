#pragma once
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Something that works only while a `VisibleObjectsListener` on its object, or above it, is in view.
class OnVisibilityDependentObject : public Component {
public:
    virtual void OnShown() = 0;
    virtual void OnHidden() = 0;
};

/// Stands beside a renderer, and tells all below it whether a camera sees that. They begin hidden.
class VisibleObjectsListener : public Component {
public:
    void OnEnabled() override { OnVisible(_isVisible); }
    void OnVisible(bool isVisible) override;

private:
    bool _isVisible = false;
};

} // namespace Tallow
