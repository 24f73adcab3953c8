#pragma once

namespace Tallow {

/// For this run of the game: a save that fails is tried again until it succeeds, and the player is told once.
void WatchSaves();

} // namespace Tallow
