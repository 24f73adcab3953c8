#pragma once
#include "engine/session/GameSessionLogger.h"

#include <filesystem>

namespace Tallow {

/// The log of a level, from a file that holds it alone or from a report that has it in a line. What can't be
/// replayed is an error whose message says so in one line.
QuillEngine::GameSessionLogger ReadReplay(const std::filesystem::path& file);

/// Whether the log is of a level of the kitchen's line.
bool IsOfKitchen(const QuillEngine::GameSessionLogger& log);

} // namespace Tallow
