#pragma once
#include "platform/core/Delegate.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// The bubble over a decoration that leads to its skins. It takes taps only while it is fully grown.
class ChooseDecorItemTooltip : public Component {
public:
    void Init(int decorationIndex, Camera& camera, Delegate<void()> onClick);
    void Show();
    void Hide();
    /// Whether it is shown, and in the camera's view.
    bool IsVisible() const;

    void OnCreated() override;

private:
    void OnToolTipClick();

    Handle<Camera> _camera;
    Delegate<void()> _clickCallback;
    bool _isClickAvailable = false;
};

} // namespace Tallow
