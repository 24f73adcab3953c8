#pragma once
#include "platform/graphics/textures/Picture.h"

/// The way of a picture into a texture.
namespace Tallow::TexturePixels {

/// A picture as the driver takes it: premultiplied, the bottom row first.
struct Level {
    Picture Full;
    std::vector<uint16_t> Coarse; // in its place: four bits a channel
    glm::ivec2 Size{};
};

/// How many smaller copies go with a picture of that size.
int CopiesOf(glm::ivec2 size);
/// The picture and its smaller copies. Any thread; it takes a while.
std::vector<Level> Prepare(Picture picture, int copies, bool isCoarse = false);
/// Fills rows of the texture that is bound, or of one of its smaller copies.
void Upload(const Level& level, int copy, int firstRow, int rows);

} // namespace Tallow::TexturePixels
