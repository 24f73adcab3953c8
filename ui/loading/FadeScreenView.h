#pragma once
#include "framework/container/Dependency.h"
#include "platform/interface/Image.h"

namespace Tallow {

/// The shade behind the windows. While it is seen, no finger gets past it. A spinner turns on it when the top
/// window keeps the player waiting.
class FadeScreenView : public Component {
public:
    /// Behind all windows, or, for a popup over a focused one, between the two.
    void UpdateFadeViewValues(bool isPopup, bool isFocused);
    /// From 0 to 1.
    void SetFade(float fadeValue);

    void OnUpdate() override;

private:
    Field<Handle<Image>> _image{this, "Image"};
    Field<Handle<Canvas>> _canvas{this, "Canvas"};
    Field<Handle<SceneObject>> _spinner{this, "Spinner"};
};

} // namespace Tallow
