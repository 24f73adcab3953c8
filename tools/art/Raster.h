#pragma once

#include "tools/art/Solid.h"

#include <algorithm>

namespace Tallow::Art {

/// A grid of points that looks at solids from far away: x and y count its points, z is nearer in units.
struct Raster {
    glm::mat3 axes{1};
    glm::vec2 origin{};
    int width = 0, height = 0;

    glm::vec3 Project(const glm::vec3& at) const { return axes * at - glm::vec3(origin, 0); }
    std::size_t Index(int x, int y) const { return std::size_t(y) * width + x; }
    std::size_t Size() const { return std::size_t(width) * height; }
    bool Has(int x, int y) const { return unsigned(x) < unsigned(width) && unsigned(y) < unsigned(height); }

    /// Just holds the solids, with a margin; its origin and size are multiples of `step`.
    static Raster Around(const std::vector<const Solid*>& solids, const glm::mat3& axes, int margin,
                         int step = 1);

    /// How much each corner of a triangle counts at a point inside it.
    glm::vec3 Weights(const Solid& solid, const glm::ivec3& triangle, int x, int y) const;

    /// Calls `hit(x, y, nearness, triangle, weights of its corners)` wherever the solid's outside is seen.
    template <class Hit>
    void Scan(const Solid& solid, Hit hit) const;
};

template <class Hit>
void Raster::Scan(const Solid& solid, Hit hit) const {
    std::vector<glm::vec3> points;
    points.reserve(solid.corners.size());
    for (const Solid::Corner& corner : solid.corners) points.push_back(Project(corner.at));
    for (const glm::ivec3& triangle : solid.triangles) {
        const glm::vec3 a = points[triangle.x], b = points[triangle.y] - a, c = points[triangle.z] - a;
        const float area = b.x * c.y - b.y * c.x;
        if (area < 1e-5f) continue;
        const int left = std::max(0, int(a.x + std::min({0.f, b.x, c.x})) + 1);
        const int right = std::min(width - 1, int(a.x + std::max({0.f, b.x, c.x})));
        const int bottom = std::max(0, int(a.y + std::min({0.f, b.y, c.y})) + 1);
        const int top = std::min(height - 1, int(a.y + std::max({0.f, b.y, c.y})));
        const float share = 1 / area;
        for (int y = bottom; y <= top; ++y)
            for (int x = left; x <= right; ++x) {
                const float dx = float(x) - a.x, dy = float(y) - a.y;
                const float u = (dx * c.y - dy * c.x) * share, v = (dy * b.x - dx * b.y) * share;
                if (std::min({u, v, 1 - u - v}) > -1e-4f)
                    hit(x, y, a.z + u * b.z + v * c.z, triangle, glm::vec3(1 - u - v, u, v));
            }
    }
}

/// The nearness where nothing is seen.
constexpr float Nowhere = -1e9f;

} // namespace Tallow::Art
