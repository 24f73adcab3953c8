/*
 * Measures a mesh and joins another to it by shifting the added indices.
 */
#include "platform/graphics/Mesh.h"
#include "platform/core/Exception.h"

namespace Tallow {

Rect Mesh::Bounds() const {
    if (vertices.empty()) return {};
    glm::vec2 min = vertices.front().position, max = min;
    for (const Vertex& vertex : vertices) {
        min = glm::min(min, glm::vec2(vertex.position));
        max = glm::max(max, glm::vec2(vertex.position));
    }
    return Rect::Between(min, max);
}

Mesh& Mesh::Append(const Mesh& other) {
    // Indices have 16 bits, so they reach 65536 vertices at most; this is checked before anything
    // changes.
    if (vertices.size() + other.vertices.size() > 1 << 16)
        throw ArgumentError("Mesh " + name + " has too many vertices");
    const auto first = uint16_t(vertices.size());
    vertices.insert(vertices.end(), other.vertices.begin(), other.vertices.end());
    // With 4 vertices already here, an added index 2 becomes 6.
    for (uint16_t index : other.triangles) triangles.push_back(uint16_t(first + index));
    return *this;
}

} // namespace Tallow
