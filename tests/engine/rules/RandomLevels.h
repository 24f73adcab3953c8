#pragma once
#include "tests/engine/rules/Game.h"

namespace Tallow::QuillEngine {

/// A level for every seed: holes, fences, portals, ice and whatever obstacles are asked for.
QuillConfig MakeRandomLevel(int seed, bool withObstacles);

/// What is wrong with a settled board; empty when nothing is.
std::string FindFault(const Game& game);

} // namespace Tallow::QuillEngine
