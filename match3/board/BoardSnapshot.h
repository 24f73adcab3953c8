#pragma once
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// Puts a still picture in the place of the board, which no camera shows from then on.
SpriteRenderer& TakeSnapshot(SceneObject& board, Match3CamerasContainer& cameras);

} // namespace Tallow
