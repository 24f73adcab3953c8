#pragma once
#include "platform/graphics/textures/Texture.h"

namespace Tallow {

/// A texture that cameras draw into. It keeps its content until a camera clears it.
class RenderTexture : public Texture {
public:
    explicit RenderTexture(glm::ivec2 size) : Texture(size) {}

    /// What was drawn; all clear while drawing is off.
    Picture Read() const;

    unsigned Id() const override;
    /// The OpenGL name of its frame buffer.
    unsigned Target() const;

private:
    void Prepare() const;

    mutable GlName _target, _stencil;
};

} // namespace Tallow
