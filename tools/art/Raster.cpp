/*
 * Fits a grid around solids by projecting their corners, and weighs the corners of a triangle at a
 * grid point by the areas opposite them.
 */
#include "tools/art/Raster.h"

namespace Tallow::Art {

Raster Raster::Around(const std::vector<const Solid*>& solids, const glm::mat3& axes, int margin, int step) {
    if (solids.empty()) return {axes};
    glm::vec2 low(1e9f), high(-1e9f);
    for (const Solid* solid : solids)
        for (const Solid::Corner& corner : solid->corners) {
            const glm::vec2 point = axes * corner.at;
            low = glm::min(low, point), high = glm::max(high, point);
        }
    // Rounding outwards keeps the margin: with margin 1 and step 4, a span from 3 to 10 becomes 0
    // to 12.
    low = glm::floor((low - float(margin)) / float(step)) * float(step);
    high = glm::ceil((high + float(margin)) / float(step)) * float(step);
    return {axes, low, int(high.x - low.x), int(high.y - low.y)};
}

glm::vec3 Raster::Weights(const Solid& solid, const glm::ivec3& triangle, int x, int y) const {
    auto corner = [&](int i) { return glm::vec2(Project(solid.corners[triangle[i]].at)) - glm::vec2(x, y); };
    // The floor keeps the sum above zero and evens out the small negative areas of points just
    // over an edge.
    auto area = [](glm::vec2 a, glm::vec2 b) { return std::max(1e-9f, a.x * b.y - a.y * b.x); };
    const glm::vec2 a = corner(0), b = corner(1), c = corner(2);
    const glm::vec3 areas(area(b, c), area(c, a), area(a, b));
    return areas / (areas.x + areas.y + areas.z);
}

} // namespace Tallow::Art
