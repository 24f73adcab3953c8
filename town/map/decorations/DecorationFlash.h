#pragma once
#include "platform/graphics/renderers/Renderer.h"
#include "platform/motion/Tween.h"

namespace Tallow {

/// Lets the renderer beside it pulse with light, in "Materials/DecorationFlash" unless it names another.
class DecorationFlash : public Component {
public:
    void StartFlash();
    void StopFlash();

private:
    Field<std::shared_ptr<Material>> _flashMaterial{this, "FlashMaterial"};
    std::shared_ptr<Material> _defaultMaterial;
    PropertyBlock _defaultProperties;
    Tween _tweener;
};

} // namespace Tallow
