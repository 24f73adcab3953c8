#pragma once
#include "tests/gallery/Gallery.h"

/// Many pictures on one.
namespace Tallow::Sheet {

/// No larger than the room, in its own shape.
Picture Shrunk(const Picture& picture, glm::ivec2 room);
/// Rows of captioned pictures. It is drawn by the game's own means, so no game may run meanwhile.
Picture Compose(const std::vector<Captioned>& pictures, int columns);

} // namespace Tallow::Sheet
