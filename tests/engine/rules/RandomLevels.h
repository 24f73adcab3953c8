#pragma once
#include "tests/engine/rules/Game.h"

namespace Tallow::QuillEngine {

/// A level for every seed, played the same way each time: holes, fences, portals, locks, floors, ice, eggs,
/// mice, special and layered chips, and the other obstacles if they are asked for.
QuillConfig MakeRandomLevel(int seed, bool withObstacles);
/// What is wrong with a settled board; empty when nothing is.
std::string FindFault(const Game& game);

/// The seeds that a test plays: the first `count`, unless the variables LEVELS and FIRST say otherwise.
std::vector<int> GetSeeds(int count);

} // namespace Tallow::QuillEngine
