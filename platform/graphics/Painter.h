#pragma once
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Picture.h"

namespace Tallow {

class RenderTexture;

/// The OpenGL side of drawing. Only to be called while `Window::IsDrawing`.
namespace Painter {

/// What follows goes to this part of the texture, or of the window if there is none; in pixels, y up.
void SetTarget(const RenderTexture* target, const Rect& viewport);
void Clear(const Color& color);
/// `view` takes the world to the viewport, -1 to 1.
void Draw(const DrawList& list, const glm::mat4& view);
/// The pixels of a frame buffer as they are, premultiplied; 0 is the window's.
Picture Read(unsigned target, glm::ivec2 size);

} // namespace Painter
} // namespace Tallow
