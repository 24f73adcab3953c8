#pragma once
#include <exception>
#include <string>

namespace Tallow::QLog::ExceptionUtil {

/// Type and message of an exception.
std::string FullText(const std::exception_ptr& exception);

/// Takes the frames of the coroutine machinery out of a text with a stack trace: they say nothing about the
/// cause.
std::string CleanStackTrace(std::string_view text);

} // namespace Tallow::QLog::ExceptionUtil
