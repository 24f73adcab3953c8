#pragma once
#include "platform/graphics/Picture.h"

/// The way of a picture into a texture.
namespace Tallow::TexturePixels {

/// How many smaller copies go with a picture of that size.
int CopiesOf(glm::ivec2 size);
/// Fills the texture that is bound, and its smaller copies. A coarse one has four bits a channel.
void Upload(Picture picture, int copies, bool isCoarse = false);

} // namespace Tallow::TexturePixels
