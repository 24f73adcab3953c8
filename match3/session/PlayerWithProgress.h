#pragma once
#include "engine/session/Player.h"

namespace Tallow {

/// A recorded game, and the speed at which it is shown.
struct PlayerWithProgress : QuillEngine::Player {
    float Progress = 1;
};

} // namespace Tallow
