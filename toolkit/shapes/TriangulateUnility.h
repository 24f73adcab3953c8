#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

namespace Tallow::TriangulateUnility {

/// Cuts a polygon into triangles, three indices each, and tells which way round it runs. Of one that crosses
/// itself some are missing.
std::vector<uint16_t> Triangulate(std::span<const glm::vec2> vertices, bool& clockwise);

} // namespace Tallow::TriangulateUnility
