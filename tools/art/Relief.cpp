#include "tools/art/Relief.h"

#include <glm/glm.hpp>

#include <algorithm>
#include <cmath>

namespace Tallow::Art {

namespace {

const glm::dvec3 Viewer{0, 0, 1}, Sun = glm::normalize(glm::dvec3(-0.42, -0.66, 0.62));
const glm::dvec3 Glint = glm::normalize(Sun + Viewer), Ground = glm::normalize(glm::dvec3(0.5, 0.85, 0));
const glm::dvec3 Sunlight{1, 0.98, 0.9};

} // namespace

// A skin under even pressure, held along the outline: relaxed pixel by pixel until it is at rest.
Relief::Relief(const Picture& outline, const Volume& volume)
    : _volume(volume), _stride(outline.Width() + 2), _swell(std::size_t(_stride) * (outline.Height() + 2)) {
    struct Point {
        float* swell;
        float share;
    };
    const double stiffness = 4 + (volume.edge > 0 ? 4 / (volume.edge * volume.edge) : 0);
    std::vector<Point> skin;
    for (int y = 0; y < outline.Height(); ++y)
        for (int x = 0; x < outline.Width(); ++x)
            if (double alpha = outline.Alpha(x, y); alpha > 0)
                skin.push_back({&Swell(x, y), float(alpha / stiffness)});

    constexpr float Haste = 1.93f; // overshooting comes to rest much sooner
    for (int pass = 0; pass < 200; ++pass)
        for (auto [at, share] : skin)
            *at += Haste * (share * (at[-1] + at[1] + at[-_stride] + at[_stride] + 1) - *at);
}

Colour Relief::Lit(const Colour& colour, int x, int y) const {
    const glm::dvec2 slope(Swell(x - 1, y) - Swell(x + 1, y), Swell(x, y - 1) - Swell(x, y + 1));
    const glm::dvec3 normal =
        glm::normalize(glm::dvec3(slope * _volume.depth / 2.0, std::sqrt(std::max(Swell(x, y), 1e-3f))));
    const double light = glm::dot(normal, Sun) - Sun.z, glint = std::max(0.0, glm::dot(normal, Glint));

    // Shade makes a colour richer, not greyer; the ground throws a little light back into it.
    const glm::dvec3 own(colour.r, colour.g, colour.b);
    const double shade = std::max(0.0, -light);
    glm::dvec3 lit = glm::pow(own, glm::dvec3(1 + 0.7 * shade)) * (1 - 0.3 * shade);
    lit = glm::mix(lit, glm::sqrt(own), std::pow(std::max(0.0, glm::dot(normal, Ground)), 8) * 0.55);
    lit = glm::mix(lit, glm::pow(own, glm::dvec3(0.45)) * Sunlight, std::max(0.0, light) * 1.5);
    const double shine = 0.6 * glm::smoothstep(0.972, 0.988, glint) + 0.3 * std::pow(glint, 36);
    lit = glm::mix(lit, glm::dvec3(1), shine * _volume.gloss);
    return {lit.r, lit.g, lit.b, colour.a};
}

} // namespace Tallow::Art
