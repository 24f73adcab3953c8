/*
 * Turns a row of points into a ribbon of triangles, with two vertices at each point and two
 * triangles for each piece between them. `LineRenderer` passes the points it was given,
 * `TrailRenderer` those it gathers in late updates while its object moves. `DrawRibbon` first
 * measures the whole length, because width, colour and texture depend on the part of the way that
 * is covered.
 */
#include "platform/graphics/renderers/LineRenderer.h"
#include "platform/core/Clock.h"
#include "platform/graphics/Window.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(LineRenderer);
REGISTER_COMPONENT(TrailRenderer);

Rect RibbonRenderer::BoundsOf(std::span<const glm::vec3> points) const {
    if (points.empty()) return {};
    glm::vec2 min = points.front(), max = min;
    for (const glm::vec3& point : points) {
        min = glm::min(min, glm::vec2(point));
        max = glm::max(max, glm::vec2(point));
    }
    return Rect::Between(min, max).Grown(_width / 2);
}

void RibbonRenderer::DrawRibbon(DrawList& list, const SortKey& key, Paint paint,
                                std::span<const glm::vec3> points, const glm::mat4& place) const {
    // Shared by all ribbons and emptied at each call, which keeps their memory; so only one ribbon
    // may be built at a time.
    static std::vector<Vertex> vertices;
    static std::vector<uint16_t> triangles;
    vertices.clear();
    triangles.clear();

    float length = 0;
    for (size_t i = 1; i < points.size(); ++i)
        length += glm::distance(glm::vec2(points[i - 1]), glm::vec2(points[i]));
    // With fewer than two points, or all in one spot, there is no direction, and `time` would
    // divide by zero.
    if (length <= 0) return;

    float way = 0;
    glm::vec2 before(0); // direction of the piece that ends at the point
    for (size_t i = 0; i < points.size(); ++i) {
        const glm::vec2 point = points[i],
                        ahead = i + 1 < points.size() ? glm::vec2(points[i + 1]) - point : glm::vec2(0);
        const float piece = glm::length(ahead);
        // The last point, and one that the next repeats, have no way ahead and keep the direction
        // they were reached in.
        const glm::vec2 after = piece > 0 ? ahead / piece : before;
        // Straight back the two directions cancel out, and a zero vector can't be normalized.
        const glm::vec2 along = before + after == glm::vec2(0) ? after : glm::normalize(before + after);
        // At a bend the edge lies farther out, but sharp turns must not make long spikes.
        const float stretch = before == glm::vec2(0) ? 1 : 1 / std::max(glm::dot(along, after), 0.5f);
        const float time = way / length;
        // To the left of the way. At a right angle the stretch is 1 / 0.707, so a width of 10 puts
        // the edges 7.07 from the point and both pieces keep their full width.
        const glm::vec2 side = glm::vec2(-along.y, along.x) * (_width * (*_widthCurve)(time) / 2 * stretch);
        const float u = _textureLength > 0 ? way / _textureLength : time;
        const Color32 color = _gradient->At(time);
        vertices.push_back({{point + side, 0}, {u, 1}, color});
        vertices.push_back({{point - side, 0}, {u, 0}, color});
        if (i > 0) {
            // With the first two points there are 4 vertices, and the corners give the triangles
            // 0, 1, 2 and 2, 1, 3.
            const auto last = uint16_t(vertices.size());
            for (int corner : {4, 3, 2, 2, 3, 1}) triangles.push_back(uint16_t(last - corner));
        }
        way += piece;
        before = after;
    }
    // Kept for good, because the paint carries only a bare pointer to it.
    static const auto& plain = *new auto(Tallow::Material::Load("line"));
    if (!paint.material) paint.material = plain.get();
    list.Add(key, paint, vertices, triangles, place);
}

Rect LineRenderer::Bounds() const {
    const Rect bounds = BoundsOf(*_points);
    return _isInWorld ? bounds : Placed(bounds);
}

void LineRenderer::Draw(DrawList& list, const SortKey& key, Paint paint) {
    // Must choose the same space as `Bounds`, or the line would be culled by a place where it
    // isn't.
    DrawRibbon(list, key, paint, *_points, _isInWorld ? glm::mat4(1) : Object().WorldMatrix());
}

void TrailRenderer::OnEnabled() {
    RibbonRenderer::OnEnabled();
    // Otherwise the ribbon would stretch from where the object was before it was disabled.
    Clear();
}

void TrailRenderer::OnLateUpdate() {
    if (!Window::IsDrawing()) return;
    // New points enter at the front, so the oldest is at the back and trimming can stop at the
    // first that is young enough.
    const double now = Clock::Time();
    while (!_trail.empty() && _trail.back().time < now - _time) _trail.pop_back();
    const glm::vec3 position = Object().Position();
    // An object that stands still adds nothing, and its trail shrinks away as the points age.
    if (_trail.empty() || glm::distance(_trail.front().position, position) >= _step)
        _trail.push_front({position, now});
}

std::vector<glm::vec3> TrailRenderer::Points() const {
    // The object's own place comes first, so the ribbon reaches it between two steps; `DrawRibbon`
    // copes when the newest point is the same.
    std::vector<glm::vec3> points{Object().Position()};
    for (const Point& point : _trail) points.push_back(point.position);
    return points;
}

Rect TrailRenderer::Bounds() const { return BoundsOf(Points()); }

void TrailRenderer::Draw(DrawList& list, const SortKey& key, Paint paint) {
    DrawRibbon(list, key, paint, Points(), glm::mat4(1));
}

} // namespace Tallow
