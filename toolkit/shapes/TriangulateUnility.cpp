/*
 * Triangulates a polygon by ear clipping: it cuts off one corner after another that holds no other
 * corner, until two are left. `Triangulate` first brings the indices into counterclockwise order,
 * which the tests in `IsEar` rely on.
 */
#include "toolkit/shapes/TriangulateUnility.h"

#include <algorithm>
#include <numeric>

namespace Tallow::TriangulateUnility {
namespace {

using Polygon = std::span<const glm::vec2>;

/// Above 0 where p lies to the left of the way from a to b.
float Side(glm::vec2 a, glm::vec2 b, glm::vec2 p) {
    return (b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x);
}

bool RunsClockwise(Polygon polygon) {
    float area = 0;
    // `before` starts at the last corner, so the closing edge is counted. The sum is twice the
    // signed area.
    for (size_t i = 0, before = polygon.size() - 1; i < polygon.size(); before = i++)
        area += Side({}, polygon[before], polygon[i]);
    return area <= 0;
}

bool IsEar(Polygon polygon, std::span<const uint16_t> left, uint16_t u, uint16_t v, uint16_t w) {
    const glm::vec2 a = polygon[u], b = polygon[v], c = polygon[w];
    // The corner must turn left, and no other remaining corner may lie inside the triangle or on
    // its border.
    return Side(a, b, c) > 0 && std::ranges::none_of(left, [&](uint16_t k) {
               const glm::vec2 p = polygon[k];
               return k != u && k != v && k != w && Side(a, b, p) >= 0 && Side(b, c, p) >= 0 &&
                      Side(c, a, p) >= 0;
           });
}

} // namespace

std::vector<uint16_t> Triangulate(Polygon vertices, bool& clockwise) {
    clockwise = vertices.size() >= 3 && RunsClockwise(vertices);
    // Indices are 16 bits wide, so there may be at most 65536 points.
    std::vector<uint16_t> left(vertices.size()), triangles;
    std::iota(left.begin(), left.end(), 0);
    if (clockwise) std::ranges::reverse(left);

    for (size_t v = left.size() - 1, attempts = 0; left.size() > 2;) {
        // Two rounds without an ear end the search, with the triangles found so far.
        if (++attempts > 2 * left.size()) return triangles;
        const size_t u = v < left.size() ? v : 0, w = (u + 2) % left.size();
        v = (u + 1) % left.size();
        if (!IsEar(vertices, left, left[u], left[v], left[w])) continue;
        triangles.insert(triangles.end(), {left[u], left[v], left[w]});
        // `v` now points at the corner after the cut one, or past the end, which the next pass
        // turns into 0.
        left.erase(left.begin() + v);
        attempts = 0;
    }
    // Flips the winding of each triangle along with their order: 3, 0, 1, 1, 2, 3 becomes 3, 2, 1,
    // 1, 0, 3.
    std::ranges::reverse(triangles);
    return triangles;
}

} // namespace Tallow::TriangulateUnility
