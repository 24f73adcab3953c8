#pragma once
#include <string>

namespace Tallow::QLog::ExceptionUtil {

/// Takes the frames that say nothing about the cause out of a text with a stack trace: those of coroutines,
/// callbacks, the log and errors themselves.
std::string CleanStackTrace(std::string_view text);

} // namespace Tallow::QLog::ExceptionUtil
