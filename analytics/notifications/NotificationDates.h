#pragma once
#include <chrono>
#include <optional>
#include <string>

/// Dates as the player reads them off his device: in its time zone, whatever the server's clock says.
namespace Tallow {

using DeviceDate = std::chrono::local_seconds;

namespace NotificationHelper {

DeviceDate DeviceNow();
/// Whole seconds from now, negative for a date that is past; right across a change of the clocks too.
int SecondsUntil(DeviceDate date);
/// Whether it is at most 30 days ahead.
bool CheckNotificationDate(DeviceDate date);
/// The first 19:00 that isn't before it.
DeviceDate CorrectNotificationTime(DeviceDate date);

} // namespace NotificationHelper

namespace NotifiationExtensions {

/// From "25/12/2026 10:00:00"; none for any other text.
std::optional<DeviceDate> ToDate(const std::string& text);
/// The same time on the next such day, one to seven days on.
DeviceDate NextDayOfWeek(DeviceDate date, std::chrono::weekday day);

} // namespace NotifiationExtensions
} // namespace Tallow
