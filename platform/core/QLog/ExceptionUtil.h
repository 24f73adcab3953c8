#pragma once
#include <string>

namespace Tallow::QLog::ExceptionUtil {

/// Takes the frames of the coroutine machinery out of a text with a stack trace: they say nothing about the
/// cause.
std::string CleanStackTrace(std::string_view text);

} // namespace Tallow::QLog::ExceptionUtil
