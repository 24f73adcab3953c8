#pragma once
#include <chrono>
#include <cstdint>
#include <string>

namespace Tallow {

/// A point in calendar time, UTC.
using DateTime = std::chrono::sys_time<std::chrono::microseconds>;

/// The time in a form of `strftime`.
std::string FormatDate(DateTime time, const char* form);

/// The one source of time. It runs on the machine's clocks, or, once stepped, only when it is told to, so
/// that an hour of play passes in seconds and twice the same way. Real and calendar time may be read on any
/// thread.
class Clock {
public:
    /// Seconds of game time since the start, and of the last frame; both follow the time scale.
    static double Time();
    static float DeltaTime();
    /// Seconds of the last frame, whatever the time scale.
    static float UnscaledDeltaTime();
    static float TimeScale();
    static void SetTimeScale(float scale);
    static std::int64_t FrameCount();

    /// Seconds since the start that nobody can scale or set.
    static double RealTime();
    /// The device's date.
    static DateTime UtcNow();

    /// From here on time stands still until a frame or `Pass` moves it. Everything starts again at zero.
    static void UseSteps(DateTime date = DateTime(std::chrono::sys_days(std::chrono::year(2026) / 1 / 1)));
    /// Stepped time only: lets real and calendar time pass without a frame, as while the game is closed.
    static void Pass(double seconds);
    /// Stepped time only: the player sets the device's date; real time is untouched.
    static void SetDate(DateTime date);

private:
    friend class FrameLoop;
    static void BeginFrame(double seconds);
};

} // namespace Tallow
