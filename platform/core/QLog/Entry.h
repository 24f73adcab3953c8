#pragma once
#include <array>
#include <chrono>
#include <cstdint>
#include <exception>
#include <string>
#include <string_view>

namespace Tallow::QLog {

enum class LogLevel : int32_t { Trace, Debug, Info, Warn, Error, Fatal };

namespace LogLevels {
/// The level names as they stand in a line, all of one width.
inline constexpr std::array<std::string_view, 6> Levels{"TRACE", "DEBUG", "INFO ", "WARN ", "ERROR", "FATAL"};
} // namespace LogLevels

/// One message on its way to the targets.
struct Entry {
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;

    LogLevel Level;
    std::string Tag;
    std::string Message;
    int64_t Category = 0;
    std::chrono::local_time<Ticks> TimeStamp = Now();
    std::exception_ptr Exception;

    /// Local time minus UTC, measured once: a change of the time zone does not bend a running log.
    static Ticks TimezoneOffsetTicks();

private:
    static std::chrono::local_time<Ticks> Now();
};

} // namespace Tallow::QLog
