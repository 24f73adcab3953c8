#pragma once
#include "tests/driver/Driver.h"

/// The cooking event, from the town's icon to the cups.
namespace Tallow::KitchenDeeds {

inline constexpr int EventId = 7, MinLevel = 20;
inline constexpr std::chrono::hours EventLength{5};

/// Quits, and saves a player at that level who has heard of a cooking event that runs now. Step 3 earns 40
/// gold, step 10 earns 150.
void PrepareEvent(Driver& driver, int level = MinLevel);
/// That step's board is won in a move or two.
void UseQuickBoard(Driver& driver, int step);
/// From the free town.
void EnterKitchen(Driver& driver);
/// The same for one who has won the steps before that one; the last of them just now, or earlier.
void EnterKitchenAt(Driver& driver, int step, bool hasJustWon);
/// From the kitchen onto the board of that step's cup.
void StartStep(Driver& driver, int step);
/// After that step's win: the award that some steps bring, and the fill of its cup, until the next can be
/// had.
void FinishStep(Driver& driver, int step);
/// Waits for an award screen, and taps until it has left.
void TapThroughScreen(Driver& driver, const std::string& screen);

} // namespace Tallow::KitchenDeeds
