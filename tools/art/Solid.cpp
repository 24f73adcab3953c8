/*
 * Builds closed bodies and flat patches as meshes of triangles. Each shape describes rings of
 * corners and hands them to one tube builder, which joins them; boxes and slabs first pass through
 * a prism that refines their outline and bevels its rims. Long stretches are divided on the way,
 * so that a later bend has corners to move. Normals come last, from a separate call that has to
 * follow any change to the corners. The noise that makes patches uneven depends on nothing but the
 * place, so the same input gives the same shape.
 */
#include "tools/art/Solid.h"

#include <glm/gtc/constants.hpp>
#define GLM_ENABLE_EXPERIMENTAL
#include <glm/gtx/spline.hpp>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <stdexcept>

namespace Tallow::Art {

namespace {

using glm::vec2, glm::vec3;

constexpr float LongestEdge = 70; // so that walls and beams can bend

vec2 Around(int step, int steps) {
    const float angle = glm::two_pi<float>() * float(step) / float(steps);
    return {std::cos(angle), std::sin(angle)};
}

// Grows with the root of the width: 64 gets 15 sides, and 4 gets the least, 5.
int SidesFor(float width) { return std::clamp(int(std::sqrt(width) * 1.9f), 5, 28); }

// At least 1, with each piece shorter than the limit: 69 stays whole, 70 becomes two.
int StepsFor(float length) { return int(length / LongestEdge) + 1; }

/// Rings of corners, each joined to the next: every solid is such a tube, mostly with closed ends.
template <class Place>
Solid Tube(int rings, int sides, Place place) {
    // Places are asked for ring by ring and side by side, which `Rod` relies on. Seen from where
    // the rings are heading, sides must run anticlockwise, or the triangles face inwards and
    // `Raster::Scan` skips them.
    Solid solid;
    for (int ring = 0; ring < rings; ++ring)
        for (int side = 0; side < sides; ++side) {
            solid.corners.push_back({place(ring, side)});
            if (ring == 0) continue;
            // The last side joins the first: of 4 sides, 3 goes with 0.
            const int a = ring * sides + side, b = ring * sides + (side + 1) % sides;
            solid.triangles.insert(solid.triangles.end(), {{a - sides, b - sides, b}, {a - sides, b, a}});
        }
    return solid;
}

/// The same closed outline, anticlockwise and without long edges.
std::vector<vec2> Refined(std::vector<vec2> outline) {
    std::vector<vec2> fine;
    float area = 0;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const vec2 from = outline[i], to = outline[(i + 1) % outline.size()];
        area += from.x * to.y - from.y * to.x;
        // The end of an edge is left to the next one. An edge of 100 gives its start and its
        // middle.
        for (int step = 0, steps = StepsFor(glm::distance(from, to)); step < steps; ++step)
            fine.push_back(glm::mix(from, to, float(step) / float(steps)));
    }
    // A negative sum means clockwise, which would turn the prism inside out.
    if (area < 0) std::ranges::reverse(fine);
    return fine;
}

/// An outline raised from 0 to a height, with bevelled rims.
Solid Prism(const std::vector<vec2>& coarse, float height, float round) {
    const std::vector<vec2> outline = Refined(coarse);
    vec2 low(1e9f), high(-1e9f), middle(0);
    for (vec2 point : outline)
        low = glm::min(low, point), high = glm::max(high, point), middle += point / float(outline.size());
    // The scale that draws the rim in by `round` on both sides: 0.8 for a width of 100 and a round
    // of 10. The floor keeps a wide bevel from turning the outline over.
    const vec2 inner = glm::max(vec2(0.05f), 1.f - 2 * round / (high - low));
    const int across = StepsFor(glm::distance(low, high) / 2), up = StepsFor(height);

    std::vector<vec3> rings; // the outline's scale, and the height
    // The first ring has scale 0, so all its corners meet in the middle and close the bottom; the
    // last loop does the same for the top.
    for (int i = 0; i <= across; ++i) rings.emplace_back(inner * float(i) / float(across), 0);
    for (int i = 0; i <= up; ++i)
        rings.emplace_back(1, 1, std::lerp(round, height - round, float(i) / float(up)));
    // One more ring makes a large upper rim rounder: for a round of 10, an inner scale of 0.8 and
    // a height of 50 it has scale 0.94 at 47.
    if (round > 5) rings.emplace_back(glm::mix(inner, vec2(1), 0.7f), height - 0.3f * round);
    for (int i = across; i >= 0; --i) rings.emplace_back(inner * float(i) / float(across), height);
    return Tube(int(rings.size()), int(outline.size()), [&](int ring, int side) {
        return vec3(middle + (outline[side] - middle) * vec2(rings[ring]), rings[ring].z);
    });
}

std::vector<vec3> Curve(const std::vector<vec3>& points) {
    std::vector<vec3> curve;
    const int last = int(points.size()) - 1;
    for (int i = 0; i < last; ++i) {
        // The ends have no neighbour, so one is mirrored: before 0 and 100 comes -100. Two points
        // thus give a straight line.
        const vec3 before = i > 0 ? points[i - 1] : 2.f * points[0] - points[1];
        const vec3 after = i + 1 < last ? points[i + 2] : 2.f * points[last] - points[i];
        const int steps = std::max(last > 1 ? 4 : 1, StepsFor(glm::distance(points[i], points[i + 1])));
        for (int step = 0; step < steps; ++step)
            curve.push_back(
                glm::catmullRom(before, points[i], points[i + 1], after, float(step) / float(steps)));
    }
    curve.push_back(points.back());
    return curve;
}

} // namespace

Solid Solid::Box(vec3 size, float round, float taper) {
    // Below half of each side, so that the inner scale in `Prism` stays at 0.1 or more.
    round = std::min({round, size.x * 0.45f, size.y * 0.45f, size.z * 0.45f});
    const int steps = round > 5 ? 2 : 1;
    std::vector<vec2> outline;
    // Each quarter is an arc around a point set in from the corner: 20 by 10 with a round of 2
    // starts with (10, 3) and (8, 5) around (8, 3).
    for (int quarter = 0; quarter < 4; ++quarter)
        for (int step = 0; step <= steps; ++step)
            outline.push_back(glm::sign(Around(2 * quarter + 1, 8)) * (vec2(size) / 2.f - round) +
                              Around(quarter * steps + step, 4 * steps) * round);
    Solid box = Prism(outline, size.z, round);
    // Narrows towards the top: a taper of 0.5 leaves 0.75 at half the height, which must not be 0.
    for (Corner& corner : box.corners)
        corner.at *= vec3(vec2(std::lerp(1.f, taper, corner.at.z / size.z)), 1);
    return box;
}

Solid Solid::Ball(vec3 size) {
    const int sides = SidesFor(std::max({size.x, size.y, size.z})), rings = sides / 2 + 1;
    return Tube(rings + 1, sides, [&](int ring, int side) {
        // Half a turn from the lower pole to the upper: the sine is the ring's radius, the
        // negative cosine its height.
        const vec2 latitude = Around(ring, 2 * rings);
        return vec3(Around(side, sides) * latitude.y, -latitude.x) * size / 2.f;
    });
}

Solid Solid::Lathe(const std::vector<vec3>& profile, int sides) {
    if (profile.size() < 2) throw std::runtime_error("a profile has at least two points");
    // In a profile x is the radius and y the height, which should climb for the outside to face
    // out. Rings of radius 0 close both ends.
    std::vector<vec3> rings{{0, profile.front().y, 0}, profile.front()};
    for (std::size_t i = 1; i < profile.size(); ++i)
        for (int step = 1, steps = StepsFor(glm::distance(profile[i - 1], profile[i])); step <= steps; ++step)
            rings.push_back(glm::mix(profile[i - 1], profile[i], float(step) / float(steps)));
    rings.emplace_back(0, profile.back().y, 0);
    // Three times the largest radius stands for the width: 12 gives 11 sides.
    if (sides == 0) sides = SidesFor(3 * std::ranges::max(profile, {}, [](vec3 point) { return point.x; }).x);
    return Tube(int(rings.size()), sides,
                [&](int ring, int side) { return vec3(Around(side, sides) * rings[ring].x, rings[ring].y); });
}

Solid Solid::Rod(const std::vector<vec3>& points, float first, float last) {
    if (points.size() < 2) throw std::runtime_error("a rod has at least two points");
    const std::vector<vec3> curve = Curve(points);
    const int count = int(curve.size()), sides = SidesFor(std::max(first, last));
    // Parallel to no axis, so a rod along x, y or z still finds a direction across it.
    vec3 across(0.36f, 0.48f, 0.8f);
    return Tube(count + 2, sides, [&](int ring, int side) {
        // The first and last rings share the curve's end points with their neighbours; each
        // shrinks to a tip 0.4 of the radius beyond the end.
        const int i = std::clamp(ring - 1, 0, count - 1);
        const vec3 along = glm::normalize(curve[std::min(i + 1, count - 1)] - curve[std::max(i - 1, 0)]);
        const float radius = std::lerp(first, last, float(i) / float(count - 1)) / 2;
        if (ring != i + 1) return curve[i] + along * radius * (ring == 0 ? -0.4f : 0.4f);
        // Carried from ring to ring and only straightened against the new direction, so that the
        // tube doesn't twist in a bend.
        across = glm::normalize(across - along * glm::dot(across, along));
        const vec2 turn = Around(side, sides) * radius;
        return curve[i] + across * turn.x + glm::cross(along, across) * turn.y;
    });
}

Solid Solid::Slab(const std::vector<vec3>& outline, float thickness, float round) {
    if (outline.size() < 3) throw std::runtime_error("an outline has at least three points");
    Solid slab = Prism({outline.begin(), outline.end()}, thickness, std::min(round, thickness * 0.45f));
    // A turn, not a mirroring, so the triangles still face outwards. A thickness of 10 reaches
    // from 5 to -5 in y.
    for (Corner& corner : slab.corners) corner.at = {corner.at.x, thickness / 2 - corner.at.z, corner.at.y};
    return slab;
}

Solid Solid::Patch(vec2 size, float fray) {
    constexpr int Sides = 40;
    // From outside in, so that the face looks up. A size of 100 with a fray of 10 has rims at 55
    // and 45 before the noise.
    const vec2 scales[] = {1.f + fray / size, glm::max(vec2(0.1f), 1.f - fray / size), vec2(0)};
    Solid patch = Tube(3, Sides, [&](int ring, int side) {
        // The power pushes the diagonals out, from 0.71 to 0.78, between an ellipse and a
        // rectangle.
        const vec2 round = Around(side, Sides),
                   plump = glm::sign(round) * glm::pow(glm::abs(round), vec2(0.7f));
        return vec3(plump * size / 2.f * scales[ring] * (1 + 0.09f * Noise(vec3(round * 2.2f, size.x))), 0);
    });
    for (int side = 0; side < Sides; ++side) patch.corners[side].fray = 1;
    return patch;
}

void Solid::Smooth() {
    // A tiny start upwards, so that a corner with no area around it can still be normalized.
    for (Corner& corner : corners) corner.normal = {0, 0, 1e-6f};
    for (const glm::ivec3& triangle : triangles) {
        const vec3 first = corners[triangle.x].at;
        // Twice as long as the triangle's area, so large triangles count for more and collapsed
        // ones for nothing.
        const vec3 area = glm::cross(corners[triangle.y].at - first, corners[triangle.z].at - first);
        for (int i = 0; i < 3; ++i) corners[triangle[i]].normal += area;
    }
    for (Corner& corner : corners) corner.normal = glm::normalize(corner.normal);
}

float Noise(const vec3& at) {
    const glm::ivec3 cell(at + 4096.f); // beyond any model, so that cutting off rounds down
    // For -0.25 the cell is 4095, the part 0.75 and the share 0.84. The share levels out at both
    // ends, so no crease shows between cells.
    const vec3 part = at + 4096.f - vec3(cell), share = part * part * (3.f - 2.f * part);
    auto value = [&](int x, int y, int z) {
        std::uint32_t mixed = std::uint32_t(cell.x + x) * 0x8da6b343u ^
                              std::uint32_t(cell.y + y) * 0xd8163841u ^
                              std::uint32_t(cell.z + z) * 0xcb1ab31fu;
        // The upper 16 bits, brought to -1 up to just below 1. Neighbouring cells get the same
        // value for a corner they share.
        return float((mixed ^ mixed >> 15) * 0x2c1b3c6du >> 16) / 32768.f - 1;
    };
    auto line = [&](int y, int z) { return glm::mix(value(0, y, z), value(1, y, z), share.x); };
    auto square = [&](int z) { return glm::mix(line(0, z), line(1, z), share.y); };
    return glm::mix(square(0), square(1), share.z);
}

} // namespace Tallow::Art
