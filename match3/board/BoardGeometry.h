#pragma once
#include "engine/model/Index2D.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

namespace Tallow {

class SceneObject;

/// Where the places of the board lie in the board's own space: rows go down, and what lies further down is in front.
namespace BoardGeometry {

using QuillEngine::Index2D;

inline constexpr int Columns = 12, Rows = 9;
inline constexpr float CellSize = 112;

glm::vec3 PositionOf(Index2D index);
Index2D IndexAt(const glm::vec3& position);
/// Lies nearer the viewer when smaller. `layerDepth` is what a cell's top layer adds.
float DepthOf(Index2D index, float layerDepth = 0);
/// Gives a view the depth of the place at which it stands.
void SetDepth(SceneObject& view, Index2D index, float layerDepth = 0);

/// Where a chip rests: the middle of its place, in its depth.
glm::vec3 RestOf(Index2D index);
/// Turns an object to the one of the four sides to which a direction mostly points.
void Rotate(SceneObject& object, const glm::vec3& direction);

/// The places at a distance of so many steps, clockwise from the one above; also those outside the board.
std::vector<Index2D> GetIndexesAround(Index2D center, int radius);

} // namespace BoardGeometry
} // namespace Tallow
