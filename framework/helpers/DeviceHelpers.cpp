/*
 * Judges the size of the screen and moves the times of notifications by the device's local clock.
 */
#include "framework/helpers/DeviceHelpers.h"
#include "framework/helpers/DeviceInfo.h"
#include "platform/core/Clock.h"
#include "platform/graphics/Window.h"
#include <ctime>

namespace Tallow {
namespace {

constexpr int FirstHour = 9, LastHour = 21;

std::time_t Now() {
    return std::chrono::floor<std::chrono::seconds>(Clock::UtcNow()).time_since_epoch().count();
}

std::tm LocalTimeAfter(int delay) {
    std::time_t time = Now() + delay;
    std::tm local{};
    localtime_r(&time, &local);
    return local;
}

} // namespace

bool DeviceHelper::IsTablet() {
    auto [shorter, longer] = std::minmax({Window::Size().x, Window::Size().y});
    float dpi = DeviceInfo::Current().Dpi;
    float diagonal = std::hypot(float(shorter) / dpi, float(longer) / dpi);
    // 2048 by 1536 pixels at 264 dpi have a ratio below 2 and a diagonal of about 9.7 inches, so
    // they count as a tablet; 2400 by 1080 fail on the ratio.
    return (shorter == 0 || longer / shorter < 2) && diagonal > 6.5f;
}

bool NotificationsHelper::CheckTimeRange(int delay) {
    int hour = LocalTimeAfter(delay).tm_hour;
    return hour >= FirstHour && hour <= LastHour;
}

// Call it for delays that CheckTimeRange refuses; one that ends in the daytime would be set to 9
// o'clock of that same day. At 23:30 a delay of 0 becomes 34201 seconds, which leads to 9:00:01 of
// the next day.
int NotificationsHelper::CorrectTimeRange(int delay) {
    std::tm morning = LocalTimeAfter(delay);
    // After midnight the morning is still to come on the same date. A day past the end of the
    // month is carried over by mktime.
    if (morning.tm_hour > LastHour) ++morning.tm_mday;
    morning.tm_hour = FirstHour;
    morning.tm_min = 0;
    morning.tm_sec = 1;
    // Lets mktime find out whether summer time holds on that morning, as the clocks may change
    // during the night.
    morning.tm_isdst = -1;
    return int(std::mktime(&morning) - Now());
}

} // namespace Tallow
