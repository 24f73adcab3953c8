#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// Countdowns and durations as the player reads them, from whole seconds. The words for the units are in
/// their language.
namespace Tallow::TimeExtensions {

/// "01:02:05"; whole days are dropped.
std::string ToHhMmSs(std::int64_t time);
/// As `ToHhMmSs`, from a day on "1d 01h".
std::string ToEventTimerString(std::int64_t time);
/// "59m 59s", from an hour on "30h 00m", from two days on "2d 00h".
std::string ToInfiniteLivesString(std::int64_t time);
/// "02m 05s", with hours "01h 02m"; whole days are dropped.
std::string ToTimerString(std::int64_t time);
/// The largest unit alone: "2d", "2h" or "1m".
std::string ToLivesDuration(std::string_view seconds);
/// All in hours: "1.5h".
std::string ToHhString(std::int64_t time);

} // namespace Tallow::TimeExtensions
