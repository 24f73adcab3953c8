/*
 * Converts between places, positions, depths and angles on the board. A column adds one CellSize
 * to x, and a row takes one from y. Depth is kept apart: IndexToWorld leaves it at 0, while RestOf
 * and ToCorrectPosition both take it from DepthOf, so that views of the same place agree.
 */
#include "match3/board/BoardGeometry.h"

#include "engine/rules/Geometry.h"
#include "match3/board/GameM3Settings.h"
#include "platform/scene/SceneObject.h"

#include <cmath>

namespace Tallow {

using GameM3Settings::CellSize;

glm::vec3 GameFieldHelper::IndexToWorld(Index2D index) {
    return {CellSize * float(index.x), -CellSize * float(index.y), 0};
}

glm::vec3 GameFieldHelper::StepTo(QuillEngine::Direction direction) {
    return IndexToWorld(Move(Index2D{0, 0}, direction));
}

Index2D GameFieldHelper::WorldToIndex(const glm::vec3& position) {
    // Rows lie at y of 0 and below, so the sign is dropped; the answer holds only for positions
    // that aren't above the top row.
    return {int(std::nearbyint(position.x / CellSize)), int(std::nearbyint(std::abs(position.y) / CellSize))};
}

// A row counts 1 and a column only 1/Width, so every place of a row lies in front of the whole row
// above it. Were Width 10, place (3, 2) would get -2.3.
static float DepthOf(Index2D index) { return -(float(index.x) / GameM3Settings::Width + float(index.y)); }

glm::vec3 FieldExtentions::RestOf(Index2D index) {
    return GameFieldHelper::IndexToWorld(index) + glm::vec3(0, 0, DepthOf(index));
}

void FieldExtentions::ToCorrectPosition(SceneObject& view, Index2D index, float deltaDepth) {
    glm::vec3 position = view.LocalPosition();
    view.SetLocalPosition({position.x, position.y, DepthOf(index) - deltaDepth / 10});
}

std::vector<Index2D> GameUtils::GetIndexesAround(Index2D center, int radius) {
    constexpr Index2D Steps[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    std::vector<Index2D> indexes;
    // Radius 1 around (4, 4) gives (4, 3), (5, 4), (4, 5), (3, 4). Radius 0 gives an empty list,
    // without the centre.
    Index2D at{center.x, center.y - radius};
    for (Index2D step : Steps)
        for (int i = 0; i < radius; ++i) {
            indexes.push_back(at);
            at = {at.x + step.x, at.y + step.y};
        }
    return indexes;
}

void GameUtils::Rotate(SceneObject& object, const glm::vec3& direction) {
    bool isSideways = std::abs(direction.x) > std::abs(direction.y);
    float angle = isSideways ? (direction.x < 0 ? 180 : 0) : (direction.y < 0 ? -90 : 90);
    object.SetLocalAngles({0, 0, angle});
}

Index2D GameUtils::Vector2FromAngle(float degrees) {
    const float angle = glm::radians(degrees);
    // At 45 degrees both parts are about 0.7 and are cut off to (0, 0).
    return ToIndex({std::cos(angle), std::sin(angle)});
}

DirectionTypes GameUtils::AngleToDirection(int degrees) {
    // Takes off one full turn at most: 405 becomes 45, but 720 becomes 360 and is refused.
    const int angle = degrees >= 360 ? degrees - 360 : degrees;
    if (angle < 0 || angle > 315 || angle % 45 != 0) throw ArgumentError("degrees");
    return DirectionTypes(angle);
}

} // namespace Tallow
