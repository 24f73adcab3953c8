#pragma once

#include "tools/art/Raster.h"

namespace Tallow::Art {

/// A summer morning on some solids: a warm sun at the upper left, a cool sky all round, and their shadows.
class Daylight {
public:
    explicit Daylight(const std::vector<const Solid*>& solids);

    /// The colour of a point of a surface; `hollow` is from -1 on an edge to 1 in a crease.
    glm::vec3 Lit(const Solid::Corner& point, const Finish& finish, float hollow) const;

    /// How much light a point of the ground has lost, from 0 to 1.
    float ShadeOnGround(const glm::vec3& at) const;

    /// Where the sun throws the shadow of a point.
    static glm::vec3 ShadowOf(const glm::vec3& at);

private:
    /// Light from one direction, and how near to it the solids come.
    struct Lamp {
        Lamp(const std::vector<const Solid*>& solids, const glm::vec3& direction, float pointsPerUnit);
        float Reaches(const glm::vec3& at, float slack) const;

        glm::vec3 direction;
        Raster raster;
        std::vector<float> nearest;
    };

    float Sunshine(const glm::vec3& at, const glm::vec3& normal) const;
    float OpenSky(const glm::vec3& at, const glm::vec3& normal) const;

    Lamp _sun;
    std::vector<Lamp> _sky;
};

} // namespace Tallow::Art
