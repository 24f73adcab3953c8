/*
 * Converts between the UTC clock and readings of the device's own clock, and shifts such readings
 * by calendar rules. A DeviceDate carries no time zone, so DeviceNow and SecondsUntil are where
 * the zone comes in. The rest is plain arithmetic on the reading.
 */
#include "analytics/notifications/NotificationDates.h"

#include "platform/core/Clock.h"

#include <ctime>

namespace Tallow {

DeviceDate NotificationHelper::DeviceNow() {
    using namespace std::chrono;
    std::time_t now = floor<seconds>(Clock::UtcNow()).time_since_epoch().count();
    std::tm local{};
    localtime_r(&now, &local);
    return DeviceDate(seconds(now + local.tm_gmtoff));
}

int NotificationHelper::SecondsUntil(DeviceDate date) {
    using namespace std::chrono;
    std::time_t reading = date.time_since_epoch().count();
    std::tm local{};
    gmtime_r(&reading, &local);
    // Lets mktime find out whether summer time holds on that date; the 0 from gmtime_r would claim
    // that it doesn't.
    local.tm_isdst = -1;
    return int(duration_cast<seconds>(DateTime(seconds(std::mktime(&local))) - Clock::UtcNow()).count());
}

bool NotificationHelper::CheckNotificationDate(DeviceDate date) {
    return date <= DeviceNow() + std::chrono::days(30);
}

DeviceDate NotificationHelper::CorrectNotificationTime(DeviceDate date) {
    constexpr std::chrono::hours Evening{19};
    // Less 19 hours, evenings lie on midnights, so rounding up finds the next one: 20:00 becomes
    // 01:00, then 24:00, then 19:00 tomorrow.
    return std::chrono::ceil<std::chrono::days>(date - Evening) + Evening;
}

std::optional<DeviceDate> NotifiationExtensions::ToDate(const std::string& text) {
    using namespace std::chrono;
    std::tm parts{};
    const char* rest = strptime(text.c_str(), " %d / %m / %Y %H : %M : %S ", &parts);
    year_month_day date = year(parts.tm_year + 1900) / (parts.tm_mon + 1) / parts.tm_mday;
    if (!rest || *rest || !date.ok()) return std::nullopt;
    return local_days(date) + hours(parts.tm_hour) + minutes(parts.tm_min) + seconds(parts.tm_sec);
}

DeviceDate NotifiationExtensions::NextDayOfWeek(DeviceDate date, std::chrono::weekday day) {
    using namespace std::chrono;
    DeviceDate tomorrow = date + days(1);
    // Weekdays differ by 0 to 6 days, so a date already on that day moves a full week.
    return tomorrow + (day - weekday(floor<days>(tomorrow)));
}

} // namespace Tallow
