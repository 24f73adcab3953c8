#pragma once
#include "engine/model/Enumerations.h"
#include "engine/model/Index2D.h"
#include "platform/core/Json.h"
#include "platform/core/Text.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

/// Where the places of the board lie in the board's own space: rows go down, and what lies further down is
/// in front.
namespace Tallow {

class SceneObject;
using QuillEngine::Index2D;

namespace GameFieldHelper {

/// The middle of a place, at depth 0.
glm::vec3 IndexToWorld(Index2D index);
/// From the middle of a place to that of its neighbour.
glm::vec3 StepTo(QuillEngine::Direction direction);
/// The nearest place.
Index2D WorldToIndex(const glm::vec3& position);

} // namespace GameFieldHelper

namespace FieldExtentions {

/// Where a chip rests: the middle of its place, in its depth.
glm::vec3 RestOf(Index2D index);
/// Gives a view the depth of a place. `deltaDepth` is what a cell's top layer adds.
void ToCorrectPosition(SceneObject& view, Index2D index, float deltaDepth = 0);

} // namespace FieldExtentions

/// Ways by their angle, clockwise from the right.
enum class DirectionTypes {
    Right = 0,
    BottomRight = 45,
    Bottom = 90,
    BottomLeft = 135,
    Left = 180,
    TopLeft = 225,
    Top = 270,
    TopRight = 315
};
BOOST_DESCRIBE_ENUM(DirectionTypes, Right, BottomRight, Bottom, BottomLeft, Left, TopLeft, Top, TopRight)

namespace GameUtils {

/// The places at a distance of so many steps, clockwise from the one above; also those outside the board.
std::vector<Index2D> GetIndexesAround(Index2D center, int radius);
/// Turns an object to the one of the four sides to which a direction mostly points.
void Rotate(SceneObject& object, const glm::vec3& direction);
/// The step of length 1 that an angle gives; none between the four sides.
Index2D Vector2FromAngle(float degrees);
/// An angle that is no direction is an error.
DirectionTypes AngleToDirection(int degrees);
/// Whether a list has an item with that index.
bool InRange(const auto& items, int index) { return 0 <= index && index < int(std::size(items)); }
/// The value with that name, in any spelling; none when there is no such name.
template <class E>
std::optional<E> ParseEnum(std::string_view text) {
    for (E value : EnumValues<E>())
        if (ToLower(EnumName(value)) == ToLower(text)) return value;
    return {};
}
/// Cut off towards zero.
inline Index2D ToIndex(const glm::vec2& point) { return {int(point.x), int(point.y)}; }

} // namespace GameUtils

} // namespace Tallow
