#pragma once
#include "platform/graphics/Material.h"
#include "platform/graphics/textures/RenderTexture.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// While it is enabled, the camera beside it draws into a texture, and then shows that through the material
/// as its `_MainTex`.
class CameraPass : public Component {
public:
    /// Where the camera draws first; `size` is that of its viewport.
    const RenderTexture& Canvas(glm::ivec2 size);
    /// Fills the painter's present target.
    void Draw() const;

    void OnDisabled() override { _canvas = nullptr; }

protected:
    Field<std::shared_ptr<Material>> _material{this, "Material"};

private:
    std::shared_ptr<RenderTexture> _canvas;
};

} // namespace Tallow
