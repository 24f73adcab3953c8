#pragma once
#include "engine/model/Enumerations.h"

#include <glm/vec3.hpp>

namespace Tallow {

/// The last move has won the level, which the board has yet to show. From now on the win is the player's.
struct LevelWonEvent {};

/// The end of a level, told once the board has shown it.
struct LevelFinishedEvent {
    enum Type { Win = 0, Loose = 1, Exit = 2 };
    Type FinishType = Win;
    int MovesLeft = 0;
};

/// Extra moves were bought: the lost level goes on.
struct OnMovesBoughtEvent {};

/// For the testers' panel: the log is to be sent; the moves have changed, of which so many were made.
struct LogEvent {};
struct OnMoveSpentEvent {
    int Count = 0;
};

/// The trail of a blast has left for the rainbow meter.
struct CrossRemovedStarted {
    glm::vec3 index{0}; // in the world
    QuillEngine::RemoveSources source{};
};

/// It has arrived there.
struct CrossRemovedCompleted {
    QuillEngine::RemoveSources SourceType{};
};

/// At the close of a won level, the trail of a blast has reached the coins.
struct SlotToCoin {};

} // namespace Tallow
