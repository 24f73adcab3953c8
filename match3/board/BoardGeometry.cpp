#include "match3/board/BoardGeometry.h"

#include "platform/scene/SceneObject.h"

#include <cmath>

namespace Tallow::BoardGeometry {

glm::vec3 PositionOf(Index2D index) { return {CellSize * float(index.x), -CellSize * float(index.y), 0}; }

Index2D IndexAt(const glm::vec3& position) {
    return {int(std::nearbyint(position.x / CellSize)), int(std::nearbyint(std::abs(position.y) / CellSize))};
}

float DepthOf(Index2D index, float layerDepth) {
    return -(layerDepth / 10 + float(index.x) / Columns + float(index.y));
}

void SetDepth(SceneObject& view, Index2D index, float layerDepth) {
    glm::vec3 position = view.LocalPosition();
    view.SetLocalPosition({position.x, position.y, DepthOf(index, layerDepth)});
}

glm::vec3 RestOf(Index2D index) { return PositionOf(index) + glm::vec3(0, 0, DepthOf(index)); }

void Rotate(SceneObject& object, const glm::vec3& direction) {
    bool isSideways = std::abs(direction.x) > std::abs(direction.y);
    float angle = isSideways ? (direction.x < 0 ? 180 : 0) : (direction.y < 0 ? -90 : 90);
    object.SetLocalAngles({0, 0, angle});
}

std::vector<Index2D> GetIndexesAround(Index2D center, int radius) {
    constexpr Index2D Steps[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    std::vector<Index2D> indexes;
    Index2D at{center.x, center.y - radius};
    for (Index2D step : Steps)
        for (int i = 0; i < radius; ++i) {
            indexes.push_back(at);
            at = {at.x + step.x, at.y + step.y};
        }
    return indexes;
}

} // namespace Tallow::BoardGeometry
