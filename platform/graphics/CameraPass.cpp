/*
 * Holds the texture that a camera draws into first, and puts it on the present target as one quad
 * through the material.
 */
#include "platform/graphics/CameraPass.h"
#include "platform/graphics/Painter.h"

namespace Tallow {

REGISTER_COMPONENT(CameraPass);

const RenderTexture& CameraPass::Canvas(glm::ivec2 size) {
    if (!_canvas || _canvas->Size() != size) _canvas = std::make_shared<RenderTexture>(size);
    return *_canvas;
}

void CameraPass::Draw() const {
    // With the identity as view, -1 to 1 spans the whole target.
    const Rect viewport{-1, -1, 2, 2};
    std::vector<Vertex> quad;
    AppendQuad(quad, viewport, {0, 0, 1, 1});
    DrawList list;
    list.Begin(viewport);
    list.AddQuads({}, {.material = _material.Value.get(), .texture = _canvas.get()}, quad, glm::mat4(1));
    list.Finish();
    Painter::Draw(list, glm::mat4(1));
}

} // namespace Tallow
