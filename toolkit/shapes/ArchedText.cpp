/*
 * Bends laid-out text by moving the corners in its mesh. `OnLateUpdate` compares the last corner
 * with the one stored after the latest bend, and `UpdateCurveMesh` starts again from a rebuilt
 * mesh when they differ.
 */
#include "toolkit/shapes/ArchedText.h"

#include "toolkit/shapes/Path.h"

namespace Tallow {
namespace {

std::span<Vertex> CornersOf(const TextCharacter& character, TextMesh& mesh) {
    // A view into the mesh, so writing to these four corners changes the text itself.
    return std::span(character.isSprite ? mesh.spriteVertices : mesh.vertices).subspan(character.vertex, 4);
}

glm::vec3 LastCornerOf(const TextMesh& mesh) {
    const auto& vertices = mesh.vertices.empty() ? mesh.spriteVertices : mesh.vertices;
    return vertices.empty() ? glm::vec3(0) : vertices.back().position;
}

} // namespace

REGISTER_COMPONENT(ArchedText);

void ArchedText::OnLateUpdate() {
    if (LastCornerOf(Object().Get<Text>()->Mesh()) != _lastCorner) UpdateCurveMesh();
}

void ArchedText::UpdateCurveMesh() {
    constexpr float Hair = 0.0001f;
    TextMesh& mesh = Object().Get<Text>()->Rebuild();
    glm::vec2 straight{}, placed{}, tangent{}; // of the letter before
    std::optional<float> baseline;
    float lowest = 0, highest = 0; // from there

    for (size_t k = 0; k < mesh.characters.size(); ++k) {
        if (!mesh.characters[k].isVisible) continue;
        const std::span<Vertex> corners = CornersOf(mesh.characters[k], mesh);
        const glm::vec2 middle((corners[0].position.x + corners[2].position.x) / 2,
                               mesh.characters[k].baseline);
        // Hidden characters count here too: three characters sit at 0.25, 0.5 and 0.75 of the
        // curve.
        const float x = float(k + 1) / float(mesh.characters.size() + 1);
        const glm::vec2 along = UnitVector({Hair, (*_vertexCurve)(x + Hair) - (*_vertexCurve)(x)});
        // Steps the flat distance along the mean direction of this letter and the one before.
        // Directions (1, 0) and (0.8, 0.6) with distance 10 give a step of about (9.5, 3.2).
        placed = baseline ? placed + UnitVector(along + tangent) * glm::distance(middle, straight) : middle;
        straight = middle, tangent = along, baseline = baseline.value_or(middle.y);
        lowest = std::min(lowest, placed.y - *baseline), highest = std::max(highest, placed.y - *baseline);
        for (Vertex& corner : corners) {
            const glm::vec2 offset = glm::vec2(corner.position) - middle;
            corner.position = {placed + along * offset.x + glm::vec2(-along.y, along.x) * offset.y, 0};
        }
    }

    const float shares[] = {0, 0.5f, 1}, rises[] = {0, -highest, -lowest};
    // Makes up none, half or all of the width lost by bending: from 100 to 90, that is 0, 5 or 10.
    const glm::vec3 shift((straight.x - placed.x) * shares[int(*_hAlignment)], rises[int(*_vAlignment)], 0);
    for (auto* vertices : {&mesh.vertices, &mesh.spriteVertices})
        for (Vertex& corner : *vertices) corner.position += shift;
    // Stored after the shift, or the next `OnLateUpdate` would see a difference and bend again.
    _lastCorner = LastCornerOf(mesh);
}

} // namespace Tallow
