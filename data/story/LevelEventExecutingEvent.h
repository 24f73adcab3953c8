#pragma once
#include "data/story/LevelEventData.h"

namespace Tallow {

/// The town begins to act out this level event.
struct LevelEventExecutingEvent {
    LevelEventData Data;
};

} // namespace Tallow
