#pragma once
#include <exception>
#include <optional>

namespace Tallow::QuillEngine {
class GameSessionLogger;
}

/// The game from its start to its end: the same for the program, the tests and the benchmarks.
namespace Tallow::Application {

/// The player's way in: the boot scene, the welcome screen, the town.
void Boot();
/// Whoever comes by the next two ways is a guest: he gets a past that fits the level that is asked for.
void ExpectGuest(bool isGuest = true);
/// The developer's, without a server: to the level that is asked for, else to the player's.
void Start(std::optional<int> level);
/// The same into the town. With a level, the player is brought there first, as one who has seen its events.
void ShowTown(std::optional<int> level);
/// The same, to a panel that offers a recorded game.
void OfferReplay(const QuillEngine::GameSessionLogger& log);
/// The start can't go on: logs why, and closes the window.
void GiveUp(std::exception_ptr error);
/// Why the last start was given up; none if it wasn't.
const std::exception_ptr& Failure();
/// Ends all tasks, scenes and services; nothing of this run goes on in the next.
void Quit();

} // namespace Tallow::Application
