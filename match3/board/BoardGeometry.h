#pragma once
#include "engine/model/Enumerations.h"
#include "engine/model/Index2D.h"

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

namespace GameUtils {

/// The places at a distance of so many steps, clockwise from the one above; also those outside the board.
std::vector<Index2D> GetIndexesAround(Index2D center, int radius);
/// Turns an object to the one of the four sides to which a direction mostly points.
void Rotate(SceneObject& object, const glm::vec3& direction);
/// Cut off towards zero.
inline Index2D ToIndex(const glm::vec2& point) { return {int(point.x), int(point.y)}; }

} // namespace GameUtils

} // namespace Tallow
