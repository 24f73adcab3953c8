#include "platform/graphics/Mesh.h"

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

} // namespace Tallow
