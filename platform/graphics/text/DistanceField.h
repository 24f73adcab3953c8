#pragma once
#include "platform/graphics/textures/Picture.h"
#include <span>

namespace Tallow {

/// For each pixel the distance to the outline of a shape, whose smooth picture has `size` pixels of one byte.
/// The result is `margin` pixels larger on every side; a byte is 128 on the outline, and reaches 255 and 0 at
/// the margin's width inside and outside.
std::vector<uint8_t> DistanceField(std::span<const uint8_t> shape, glm::ivec2 size, int margin);

} // namespace Tallow
