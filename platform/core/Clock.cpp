/*
 * Keeps one shared state of time, which BeginFrame moves on: it sets the deltas and adds to the
 * scaled game time and the frame count. Real and calendar time come from the machine until
 * UseSteps is called; from then on both are computed from the stepped seconds, which BeginFrame
 * and Pass increase. The fields behind these two are atomic for readers on other threads, while
 * game time, deltas and scale are plain and belong to the thread that runs the frames.
 */
#include "platform/core/Clock.h"

#include <atomic>
#include <ctime>

namespace Tallow {
namespace {

/// Seconds that go on while the device sleeps: a life comes back overnight.
double MachineTime() {
    std::timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

struct State {
    double time = 0;
    float delta = 0, unscaledDelta = 0, scale = 1;
    std::int64_t frame = 0;
    std::atomic<bool> stepped{false};
    std::atomic<double> steppedSeconds{0};
    std::atomic<std::int64_t> steppedDate{0}; // microseconds at second 0
    double start = MachineTime();
} state;

std::int64_t Microseconds(double seconds) { return std::int64_t(seconds * 1e6 + 0.5); }

} // namespace

std::string FormatDate(DateTime time, const char* form) {
    // Rounds down, not towards zero, so that a fraction of a second before 1970 falls into the
    // right second.
    std::time_t seconds = std::chrono::floor<std::chrono::seconds>(time).time_since_epoch().count();
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    char text[64];
    // A result that doesn't fit into the 64 bytes gives length 0, and so an empty text.
    return {text, std::strftime(text, sizeof text, form, &parts)};
}

double Clock::Time() { return state.time; }
float Clock::DeltaTime() { return state.delta; }
float Clock::UnscaledDeltaTime() { return state.unscaledDelta; }
float Clock::TimeScale() { return state.scale; }
void Clock::SetTimeScale(float scale) { state.scale = scale; }
std::int64_t Clock::FrameCount() { return state.frame; }

double Clock::RealTime() {
    if (state.stepped) return state.steppedSeconds;
    return MachineTime() - state.start;
}

DateTime Clock::UtcNow() {
    if (!state.stepped)
        return std::chrono::floor<std::chrono::microseconds>(std::chrono::system_clock::now());
    return DateTime(std::chrono::microseconds(state.steppedDate + Microseconds(state.steppedSeconds)));
}

void Clock::UseSteps(DateTime date) {
    state.time = 0;
    state.delta = state.unscaledDelta = 0;
    state.scale = 1;
    state.frame = 0;
    state.steppedSeconds = 0;
    state.steppedDate = date.time_since_epoch().count();
    // Comes last, so that a thread that sees the switch also sees the date and seconds stored
    // above.
    state.stepped = true;
}

void Clock::Pass(double seconds) { state.steppedSeconds = state.steppedSeconds + seconds; }

void Clock::SetDate(DateTime date) {
    // Stores the date as it would have been at second 0, since UtcNow adds the stepped seconds
    // again: 90 seconds in, 90,000,000 microseconds are taken off here and put back there.
    state.steppedDate = date.time_since_epoch().count() - Microseconds(state.steppedSeconds);
}

void Clock::BeginFrame(double seconds) {
    if (state.stepped) Pass(seconds);
    state.unscaledDelta = float(seconds);
    state.delta = float(seconds * state.scale);
    state.time += seconds * state.scale;
    ++state.frame;
}

} // namespace Tallow
