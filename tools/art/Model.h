#pragma once

#include "tools/art/Formula.h"
#include "tools/art/Solid.h"

#include <string>

namespace Tallow::Art {

/// The three-quarter view of the town. In a model x runs to the lower right and y to the upper right.
namespace View {
inline const glm::vec3 Right{0.70711f, 0.70711f, 0}, Up{-0.35355f, 0.35355f, 0.86603f},
    Near{0.61237f, -0.61237f, 0.5f};

/// Where a point is seen, in units of the map.
inline glm::vec2 OnMap(const glm::vec3& at) { return {glm::dot(at, Right), glm::dot(at, Up)}; }
/// The point of the ground that is seen at a place of the map.
inline glm::vec3 OnGround(const glm::vec2& map) {
    return Right * map.x + glm::vec3(-1.41421f, 1.41421f, 0) * map.y;
}
} // namespace View

/// An object of a model's template: a picture of solids, or without any a mere mark.
struct Piece {
    std::string name;
    std::string base;     // the template that it extends
    glm::vec2 place{};    // on the map
    float foot = 0;       // the y on the map that it is sorted by
    bool isFlat = false;  // lies on the ground, below all that stands
    bool isLoose = false; // will move far: it neither shades nor hides others, nor they it
    bool isMark = false;
    std::string owner = {};                   // the piece that it lies inside
    std::map<std::string, Value> fields = {}; // of its components, as Component.Field
    std::vector<Solid> solids = {};
};

/// Something of the town, in pieces from the ground up.
struct Model {
    enum class Kind { Stage, Prop, Sprite, Postcard, Hidden };

    Kind kind = Kind::Stage;
    std::string name;
    std::string base;      // the template that its own extends
    std::string pieceBase; // how the paths of those that its pieces extend begin
    std::vector<Piece> pieces = {};
    std::string otherNames = {}; // of its whole picture, with commas between
};

} // namespace Tallow::Art
