#pragma once
#include "match3/session/LevelStart.h"
#include "tests/driver/Driver.h"

/// Around a level: other ways into it, and out of it.
namespace Tallow::LevelDeeds {

/// It has no lesson, and all buttons.
inline constexpr int PlainLevel = 19;
/// A map for it with three goals, hedges among them, that nobody wins by chance.
extern const char* const LongLevel;

/// From a running game, as a start window does. It ends when the new scene is seen.
void Enter(Driver& driver, LevelStart start);
/// The competitions for medals and for bombs begin.
void StartContests();
/// Opens the settings, and taps their exit.
void TapExit(Driver& driver);
/// Takes the other try that the window offers, and waits until he may move.
void PlayAgain(Driver& driver);
/// Into the town of that level and through its third loss in a row, which brings an offer; `prepare` begins
/// each try.
void LoseThreeTimes(Driver& driver, int level, const std::function<void()>& prepare = {});

} // namespace Tallow::LevelDeeds
