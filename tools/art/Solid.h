#pragma once

#include <glm/glm.hpp>

#include <vector>

namespace Tallow::Art {

/// What a solid is painted with.
struct Finish {
    glm::vec3 colour{1};
    float grain = 0.1f; // how much its colour is streaked along its length
    float gloss = 0;
    float glow = 0;     // how far its light reaches at night
    bool sheer = false; // half of what lies behind shows through
};

/// A rounded body of triangles, which turn anticlockwise seen from outside. z points up.
struct Solid {
    struct Corner {
        glm::vec3 at{}, normal{};
        glm::vec3 grain{}; // where it lies in the pattern of its paint
        float fray = 0;    // the share of the surface that is missing here
        float tone = 0;    // how much lighter its paint is here
    };

    std::vector<Corner> corners;
    std::vector<glm::ivec3> triangles;
    Finish finish;

    /// Stands on the origin. Its edges are rounded; `taper` is the width of its top against its foot.
    static Solid Box(glm::vec3 size, float round, float taper);
    /// Around the origin.
    static Solid Ball(glm::vec3 size);
    /// A profile of (radius, height), turned about the upright axis.
    static Solid Lathe(const std::vector<glm::vec3>& profile, int sides);
    /// A curve through the points, from one thickness to another.
    static Solid Rod(const std::vector<glm::vec3>& points, float first, float last);
    /// An upright outline of (x, height), all of which can be seen from its middle.
    static Solid Slab(const std::vector<glm::vec3>& outline, float thickness, float round);
    /// A piece of ground whose edge frays out.
    static Solid Patch(glm::vec2 size, float fray);

    bool Frays() const { return corners[0].fray > 0; }

    /// Works out the normals from where the corners now are.
    void Smooth();
};

/// A smooth pattern from -1 to 1 that changes once in about a unit.
float Noise(const glm::vec3& at);

} // namespace Tallow::Art
