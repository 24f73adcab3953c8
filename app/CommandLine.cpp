/*
 * Turns the program's arguments into a CommandLine and holds the help text. Read goes through the
 * words once from left to right, and an option that needs a value also takes the word after it.
 * Whatever doesn't fit throws an ArgumentError with a sentence for the player. Files, addresses
 * and ids are only stored here, not looked up.
 */
#include "app/CommandLine.h"

#include "platform/core/Exception.h"

#include <charconv>

namespace Tallow {

// Written by hand, so an option that is added to Read has to be added here too.
const char* const CommandLine::Help = R"(Tallowmere: a match-3 game with a town to build.

tallowmere [OPTION...]
  --level N    play on from level N, without a server; your own progress stays as it is
  --town N     look at the town of level N; your own progress stays as it is
  --replay FILE
               watch a recorded level, from its log or from a report that holds one
  --notification ID
               start as if that one of notifications.json was tapped
  --server URL join the sandbox that runs at this address; ./play starts one of its own otherwise
  --offline    talk to no server
  --help       show this

The mouse is your finger, its wheel pinches. F11 fills the screen, Escape goes back.
Your progress is kept in ~/.local/share/tallowmere, or in the folder that TALLOWMERE_DATA names.
)";

static int NumberOf(const std::string& option, int least, std::string_view word) {
    int number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    // The whole word must be the number: "12x" stops before its end, an empty word is an error,
    // and so is a number too large for an int.
    if (error != std::errc() || end != word.data() + word.size() || number < least)
        throw ArgumentError(option + " takes a number from " + std::to_string(least) + " on");
    return number;
}

// An option given twice keeps its last value, and --help doesn't stop the reading, so an unknown
// word after it still throws.
CommandLine CommandLine::Read(const std::vector<std::string>& words) {
    CommandLine line;
    for (size_t i = 0; i < words.size(); ++i) {
        // The ++i steps over the value, so it isn't read as an option itself. A number option at
        // the end passes an empty word, which NumberOf refuses; the options with a text check for
        // a next word first, and take it even if it begins with dashes.
        if (words[i] == "--help" || words[i] == "-h")
            line.WantsHelp = true;
        else if (words[i] == "--level")
            line.Level = NumberOf("--level", 1, ++i < words.size() ? words[i] : "");
        else if (words[i] == "--town")
            line.Town = NumberOf("--town", 1, ++i < words.size() ? words[i] : "");
        else if (words[i] == "--replay" && i + 1 < words.size())
            line.Replay = words[++i];
        else if (words[i] == "--replay")
            throw ArgumentError("--replay takes the file of a level's log");
        else if (words[i] == "--notification")
            line.Notification = NumberOf("--notification", 0, ++i < words.size() ? words[i] : "");
        else if (words[i] == "--server" && i + 1 < words.size())
            line.Sandbox = words[++i];
        else if (words[i] == "--server")
            throw ArgumentError("--server takes the address of a sandbox");
        else if (words[i] == "--offline")
            line.IsOffline = true;
        else
            throw ArgumentError("There is no option " + words[i] + "; --help tells which there are");
    }
    return line;
}

} // namespace Tallow
