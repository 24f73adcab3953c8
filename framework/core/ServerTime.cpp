/*
 * Derives the current date from a fixed start plus the real time that has run since. Init moves
 * that start to fit the server's answer; before it, the start comes from the device's clock. In a
 * debug build, a stored switch makes UtcNow read the device's clock instead.
 */
#include "framework/core/ServerTime.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/DebugBuild.h"
#include "platform/core/Numbers.h"
#include "platform/core/Preferences.h"
#include <atomic>

namespace Tallow::ServerTime {
namespace {

using Microseconds = std::chrono::microseconds;

Microseconds RealTime() { return Microseconds(std::int64_t(Clock::RealTime() * 1e6)); }

/// The date at which real time was zero: one value, so that no thread reads half of a change.
std::atomic<DateTime>& Start() {
    static std::atomic<DateTime> start = Clock::UtcNow() - RealTime();
    return start;
}

std::atomic<bool> _isDisableServerTime = false, _isAwaited = false;

} // namespace

DateTime UtcNow() { return IsDisableServerTime() ? Clock::UtcNow() : Start().load() + RealTime(); }
int ToUnixTimeSeconds() { return DateTimeExtensions::ToIntDate(UtcNow()); }
int In(int seconds) { return LimitedSum(ToUnixTimeSeconds(), seconds); }

void Init(int serverSeconds) {
    _isDisableServerTime = Preferences::GetInt(DisableServerTimeKey) == 1;
    // If the server says 1000 when real time is 20 s, the start is 980; at 50 s, UtcNow gives
    // 1030.
    Start() = DateTimeExtensions::FromIntDate(serverSeconds) - RealTime();
    // Comes last, so that whoever sees the wait ended also reads the new start.
    SetAwaited(false);
}

void SetAwaited(bool isAwaited) { _isAwaited = isAwaited; }
bool IsAwaited() { return _isAwaited; }

bool IsDisableServerTime() { return DebugBuild::IsOn() && _isDisableServerTime; }

void SetIsDisableServerTime(bool isDisabled) {
    _isDisableServerTime = isDisabled;
    Preferences::SetInt(DisableServerTimeKey, isDisabled);
}

} // namespace Tallow::ServerTime
