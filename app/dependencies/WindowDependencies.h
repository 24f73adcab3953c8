#pragma once
#include "framework/container/Container.h"

/// The wiring of windows, and of the finger beside them.
namespace Tallow {

/// For the whole game: the commands, how each window is made, and what answers until there is a bank.
void BuildWindows(Container& container);
/// The welcome scene's shade. The other scenes' scopes take it away, so it is renewed on the way back.
void BuildWelcomeWindows(Container& container);
/// For every other scene: its shade, its still picture and its grabs.
void BuildSceneWindows(Container& container);
/// The same for the town, with its night, its screens and the windows that it makes ahead.
void BuildTownWindows(Container& container);
/// For the town and the kitchen: the finger in the world, and what the lock screen switches off.
void BuildWorldInput(Container& container);

} // namespace Tallow
