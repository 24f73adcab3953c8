#pragma once
#include <optional>
#include <string>
#include <vector>

namespace Tallow {

/// What the program was asked to do.
struct CommandLine {
    /// Explains the options.
    static const char* const Help;
    /// The words after the program's name. Throws an `ArgumentError` that says in one line what is wrong.
    static CommandLine Read(const std::vector<std::string>& words);

    bool WantsHelp = false;
    std::optional<int> Level, Town;
    /// The file of a recorded game.
    std::optional<std::string> Replay;
    /// The id of the notification that the game is opened from.
    std::optional<int> Notification;
    std::string Sandbox; // its address
    bool IsOffline = false;
};

} // namespace Tallow
