#pragma once
#include "platform/graphics/DrawList.h"
#include "platform/graphics/textures/Picture.h"

namespace Tallow {

class Material;
class RenderTexture;

/// The OpenGL side of drawing. Only to be called while `Window::IsDrawing`.
namespace Painter {

/// What follows goes to this part of the texture, or of the screen if there is none; in pixels, y up.
void SetTarget(const RenderTexture* target, const Rect& viewport);
void Clear(const Color& color);
/// Makes the screen black, and the window around it.
void ClearWindow();
/// `view` takes the world to the viewport, -1 to 1. Of the list's draw calls only those from `first` to
/// before `last`.
void Draw(const DrawList& list, const glm::mat4& view, size_t first = 0, size_t last = SIZE_MAX);
/// What paints a piece that has no material.
const Material& PlainMaterial();
/// Of the part that is painted to.
glm::ivec2 TargetSize();
/// Copies that part into a texture of its size, and back.
void Keep(const RenderTexture& copy);
void Show(const RenderTexture& copy);
/// The pixels of the texture or the screen as they are, premultiplied.
Picture Read(const RenderTexture* target);

} // namespace Painter
} // namespace Tallow
