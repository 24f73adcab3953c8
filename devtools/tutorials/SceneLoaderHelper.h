#pragma once
#include "devtools/tutorials/TestContainers.h"

/// Brings a test script to where it begins. The routines go on frame by frame, in game time.
namespace Tallow::SceneLoaderHelper {

inline constexpr int AnyScope = -1;

/// Into the town, from the welcome screen or through it. Only the first call in a run of the game does
/// anything.
Task<> LoadMap();
/// Into a level as a player who has just begun. The scope is a `GameScope`; without one it stays as it is.
Task<> LoadScene(DiContainer& diContainer, int level, int scope = AnyScope);

} // namespace Tallow::SceneLoaderHelper
