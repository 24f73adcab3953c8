#pragma once
#include "platform/core/Clock.h"
#include <functional>
#include <string>

namespace Tallow {

/// Real time since it was made.
class Stopwatch {
public:
    std::int64_t Milliseconds() const { return std::int64_t((Clock::RealTime() - _start) * 1000); }

private:
    double _start = Clock::RealTime();
};

/// Measures a block of code: `auto measurement = StopwatchHelper::Profile("Reading levels");`
namespace StopwatchHelper {

using Writer = std::function<void(const std::string&)>;

/// Tells its writer at its end how long it lived.
class Measurement {
public:
    Measurement(std::string message, Writer writer)
        : _message(std::move(message)), _writer(std::move(writer)) {}
    Measurement(const Measurement&) = delete;
    ~Measurement();

private:
    std::string _message;
    Writer _writer;
    Stopwatch _stopWatch;
};

/// Without a writer, the result goes to the log.
[[nodiscard]] Measurement Profile(std::string message, Writer writer = {});

} // namespace StopwatchHelper
} // namespace Tallow
