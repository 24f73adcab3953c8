#pragma once

namespace Tallow {

/// The end of a level, told once the board has shown it.
struct LevelFinishedEvent {
    enum Type { Win = 0, Loose = 1, Exit = 2 };
    Type FinishType = Win;
    int MovesLeft = 0;
};

} // namespace Tallow
