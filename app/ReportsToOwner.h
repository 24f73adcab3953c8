#pragma once

namespace Tallow {

/// Logs and reports tell of the player, and those of older versions could be read by everyone. Only plain
/// files under the names that the game gives are touched: the data folder may hold links and other people's
/// files.
void KeepReportsToOwner();

} // namespace Tallow
