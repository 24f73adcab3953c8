/*
 * Turns a sprite with its colour, flips and size into pieces of a draw list. Size feeds both the
 * bounds and the sliced quads; a flip mirrors the pivot for the bounds and an axis of the matrix
 * for drawing.
 */
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(SpriteRenderer);

glm::vec2 SpriteRenderer::Size() const {
    const bool isOwn = _mode == DrawMode::Sliced && *_size != glm::vec2(0);
    return isOwn ? *_size : _sprite ? _sprite->Size() : glm::vec2(0);
}

Rect SpriteRenderer::Bounds() const {
    if (!_sprite) return Placed({});
    // Flipped, a pivot at 0.25 of the width counts as 0.75, so the box runs from -0.75 to 0.25 of
    // the width around the object.
    const glm::vec2 pivot(_flipX ? 1 - _sprite->pivot.x : _sprite->pivot.x,
                          _flipY ? 1 - _sprite->pivot.y : _sprite->pivot.y);
    return Placed(Rect::Between(-pivot * Size(), (1.f - pivot) * Size()));
}

void SpriteRenderer::Draw(DrawList& list, const SortKey& key, Paint paint) {
    if (!_sprite || _color->a <= 0) return;
    paint.texture = _sprite->texture.get();
    glm::mat4 place = Object().WorldMatrix();
    if (_flipX) place[0] = -place[0];
    if (_flipY) place[1] = -place[1];
    if (_mode == DrawMode::Simple) {
        list.Add(key, paint, _sprite->mesh.vertices, _sprite->mesh.triangles, place, *_color);
    } else {
        static std::vector<Vertex> quads;
        quads.clear();
        _sprite->AppendSliced(
            quads, {-_sprite->pivot.x * Size().x, -_sprite->pivot.y * Size().y, Size().x, Size().y},
            1 / _sprite->pixelsPerUnit);
        list.AddQuads(key, paint, quads, place, *_color);
    }
}

} // namespace Tallow
