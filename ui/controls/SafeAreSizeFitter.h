#pragma once
#include "platform/interface/RectTransform.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Told a frame after its fitter has changed.
class SafeAreaStateDependent : public Component {
public:
    virtual void OnSafeAreaSet() = 0;
};

/// Keeps its rectangle, whose parent fills the screen, between what a notch hides at the left and the right.
class SafeAreSizeFitter : public Component {
public:
    void OnCreated() override { OnUpdate(); }
    void OnUpdate() override;

private:
    Task<> TellDependents();

    Field<std::vector<Handle<SafeAreaStateDependent>>> _dependents{this, "Dependencies"};
    Rect _applied;
};

} // namespace Tallow
