#pragma once
#include "tests/driver/Driver.h"

namespace Tallow {

/// Seconds that `ReachBoard` watches a board at its end: it may be about to be left.
inline constexpr double BoardHasToStay = 1;

/// From wherever he is, until a board takes his move; by whatever way is open. Most take a few seconds; a day
/// that ends with a larger home has the most to tell.
void ReachBoard(Driver& player, double seconds = 120);

/// Reads, closes or taps the first thing that the town or a level has put before him; tells whether there was
/// any.
bool AnswerStory(Driver& player);

} // namespace Tallow
