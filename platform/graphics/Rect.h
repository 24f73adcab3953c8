/*
 * A plain value type for areas, whose right and top edges are worked out from corner and size.
 */
#pragma once
#include <boost/describe.hpp>
#include <glm/common.hpp>
#include <glm/vec2.hpp>

namespace Tallow {

/// A rectangle by its lower left corner and size; y points up.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    // Nothing is swapped: a `max` below `min` gives a negative size.
    static Rect Between(glm::vec2 min, glm::vec2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    glm::vec2 Min() const { return {x, y}; }
    glm::vec2 Max() const { return {x + width, y + height}; }
    glm::vec2 Size() const { return {width, height}; }
    glm::vec2 Center() const { return {x + width / 2, y + height / 2}; }

    // The left and bottom edges belong to it, the right and top don't, so a point on a shared edge
    // lies in just one of two neighbours.
    bool Contains(glm::vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    // Touching isn't overlapping: 0 to 10 and 10 to 20 give false.
    bool Overlaps(const Rect& o) const {
        return o.x < Right() && x < o.Right() && o.y < Top() && y < o.Top();
    }
    Rect Grown(float by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
    Rect Joined(const Rect& o) const { return Between(glm::min(Min(), o.Min()), glm::max(Max(), o.Max())); }

    bool operator==(const Rect&) const = default;
};
BOOST_DESCRIBE_STRUCT(Rect, (), (x, y, width, height))

} // namespace Tallow
