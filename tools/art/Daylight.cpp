/*
 * Computes how sun and sky light a solid's surface and the ground. For the sun and for each of ten
 * sky directions a Lamp rasters the solids once and keeps the nearest depth at every point.
 * Sunshine and OpenSky then compare a place with those depths, and Lit and ShadeOnGround mix the
 * results into a colour or a shade. After construction the lamps are only read.
 */
#include "tools/art/Daylight.h"

#include "tools/art/Model.h"

#include <cmath>

namespace Tallow::Art {

namespace {

using glm::vec3;

const vec3 ToSun = glm::normalize(vec3(-0.5f, -0.4f, 0.76f)), SunGlint = glm::normalize(ToSun + View::Near);
const vec3 InSun{1.04f, 1.02f, 0.93f}, InShade{0.85f, 0.82f, 0.88f}, InCrease{0.66f, 0.52f, 0.5f};
constexpr int SkyLamps = 10;

} // namespace

Daylight::Lamp::Lamp(const std::vector<const Solid*>& solids, const vec3& from, float pointsPerUnit)
    : direction(from) {
    // The direction must not be straight up, where the cross product vanishes. Only the two axes
    // across are scaled, so depths stay in the solids' own units, like the slack in Reaches.
    const vec3 right = glm::normalize(glm::cross(vec3(0, 0, 1), from)) * pointsPerUnit;
    raster = Raster::Around(solids, glm::transpose(glm::mat3(right, glm::cross(from, right), from)), 2);
    nearest.assign(raster.Size(), Nowhere);
    for (const Solid* solid : solids)
        if (!solid->finish.sheer && !solid->Frays())
            raster.Scan(*solid, [&](int x, int y, float nearness, auto&&...) {
                float& known = nearest[raster.Index(x, y)];
                known = std::max(known, nearness);
            });
}

// Gives 1 for full light and 0 for none. It blends the outcomes of four comparisons, not the
// depths, which softens the shadow's edge. Places outside the raster are lit.
float Daylight::Lamp::Reaches(const vec3& at, float slack) const {
    const vec3 point = raster.Project(at);
    const int x = int(point.x), y = int(point.y);
    if (point.x < 0 || point.y < 0 || !raster.Has(x + 1, y + 1)) return 1;
    const float* known = &nearest[raster.Index(x, y)];
    const float own = point.z + slack, across = point.x - float(x);
    auto row = [&](const float* two) { return glm::mix(float(two[0] < own), float(two[1] < own), across); };
    return glm::mix(row(known), row(known + raster.width), point.y - float(y));
}

Daylight::Daylight(const std::vector<const Solid*>& solids) : _sun(solids, ToSun, 0.4f) {
    for (int i = 0; i < SkyLamps; ++i) { // evenly, along a spiral
        // Heights run from 0.239 to 0.941, so no lamp lies on the horizon or straight above.
        const float height = 0.2f + 0.78f * (float(i) + 0.5f) / SkyLamps, angle = 2.4f * float(i);
        const float reach = std::sqrt(1 - height * height);
        _sky.emplace_back(solids, vec3(reach * std::cos(angle), reach * std::sin(angle), height), 0.14f);
    }
}

float Daylight::Sunshine(const vec3& at, const vec3& normal) const {
    float sum = 0;
    // Averages four places around the point, lifted off the surface so that it doesn't shade
    // itself.
    for (const vec3& aside : {vec3(2, -1, 0), vec3(-2, 1, 0), vec3(1, 2, -1), vec3(-1, -2, 1)})
        sum += _sun.Reaches(at + normal * 3.5f + aside, 4);
    return sum / 4;
}

float Daylight::OpenSky(const vec3& at, const vec3& normal) const {
    // The small start avoids dividing by zero. A normal that faces no lamp gives 0.05 / 0.05 = 1,
    // fully open; Lit darkens what looks down by a term of its own.
    float open = 0.05f, all = 0.05f;
    for (const Lamp& lamp : _sky)
        if (const float facing = glm::dot(normal, lamp.direction); facing > 0)
            all += facing, open += facing * lamp.Reaches(at + normal * 6.f, 5);
    return open / all;
}

vec3 Daylight::Lit(const Solid::Corner& point, const Finish& finish, float hollow) const {
    const vec3 normal = glm::normalize(point.normal);
    const float streak = Noise(point.grain) + 0.5f * Noise(point.grain * 3.3f);
    vec3 own = glm::clamp(
        finish.colour * (1.f + (streak * finish.grain + 2 * point.tone) * vec3(0.4f, 0.5f, 0.6f)), 0.f, 1.f);

    const float facing = glm::dot(normal, ToSun);
    const float shine = facing > -0.2f ? Sunshine(point.at, normal) : 0;
    const float sun = shine * glm::smoothstep(-0.2f, 0.55f, facing);
    // A positive hollow darkens here, a negative one brightens further below.
    const float closed = std::min(1.f, 0.75f * (1 - OpenSky(point.at, normal)) * (1 - 0.45f * sun) +
                                           0.7f * std::max(0.f, hollow) + 0.25f * std::max(0.f, -normal.z));

    // Shade makes a colour richer, not greyer; what looks straight at the sun turns pale and golden.
    own = glm::mix(own, own * own, 0.14f * (1 - sun) + 0.3f * closed);
    vec3 lit = own * glm::mix(InShade, InSun, sun) * glm::mix(vec3(1), InCrease, closed);
    const float bright =
        0.3f * shine * glm::smoothstep(0.6f, 1.f, facing) + 0.4f * std::max(0.f, -hollow) * (0.3f + sun);
    lit = glm::mix(lit, glm::sqrt(own) * vec3(1.06f, 1.04f, 0.82f), bright);
    if (finish.gloss > 0)
        lit +=
            finish.gloss * 0.6f * (0.3f + shine) * std::pow(std::max(0.f, glm::dot(normal, SunGlint)), 24.f);
    return glm::clamp(lit, 0.f, 1.f);
}

float Daylight::ShadeOnGround(const vec3& at) const {
    const vec3 up(0, 0, 1);
    // Lowered by 4 because OpenSky lifts by 6, so the test runs 2 above the ground.
    const float closed = 1 - OpenSky(at - up * 4.f, up);
    return std::min(1.f, 0.5f * (1 - Sunshine(at, up)) + 0.75f * closed * closed);
}

// Follows the sun's ray down to height 0: (0, 0, 76) lands at (50, 40, 0).
vec3 Daylight::ShadowOf(const vec3& at) { return at - ToSun * (at.z / ToSun.z); }

} // namespace Tallow::Art
