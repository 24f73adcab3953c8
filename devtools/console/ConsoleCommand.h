#pragma once

namespace Tallow {

/// What the console's commands do. Each asks for its services anew, and fails where there are none.
namespace ConsoleCommand {

/// The device forgets who it is to the server; the player's state stays.
void ClearKeyChain();
/// To the very beginning. Only in the town.
void ResetProgress();
/// Of the town or the kitchen, wherever the player is. The scene stays as it is.
void SetLevel(int level);

} // namespace ConsoleCommand

/// Made once, it tells the console of them.
struct CommandsRegistration {
    CommandsRegistration();
};

} // namespace Tallow
