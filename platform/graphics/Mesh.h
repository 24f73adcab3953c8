#pragma once
#include "platform/graphics/DrawList.h"
#include <string>

namespace Tallow {

/// Triangles made at run time or taken from a sprite, in their object's own coordinates.
struct Mesh {
    std::string name;
    std::vector<Vertex> vertices;
    std::vector<uint16_t> triangles; // three indices each

    /// Of all vertices, seen from the front.
    Rect Bounds() const;
    /// Adds the triangles of another mesh.
    Mesh& Append(const Mesh& other);
};

} // namespace Tallow
