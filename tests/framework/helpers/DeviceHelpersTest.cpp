/*
 * Checks the choice between tablet and phone for several screens, and the shifting of
 * notifications out of the night. Screen density, window and time zone are shared by the whole
 * process, so the tests put them back.
 */
#include "framework/helpers/DeviceHelpers.h"
#include "framework/helpers/DeviceInfo.h"
#include "platform/core/Clock.h"
#include "platform/graphics/Window.h"
#include <gtest/gtest.h>

using namespace Tallow;

TEST(DeviceHelper, TellsTabletsFromPhones) {
    struct Case {
        glm::ivec2 size;
        float dpi;
        bool isTablet;
    };
    float dpi = DeviceInfo::Current().Dpi;
    // The diagonals are about 5, 9.7 and 35 inches. The last, long screen still counts as a phone,
    // so the diagonal alone doesn't decide.
    for (const Case& c : std::vector<Case>{
             {{1080, 1920}, 440, false}, {{2048, 1536}, 264, true}, {{1440, 3200}, 100, false}}) {
        Window::Open({.size = c.size, .isDrawing = false});
        DeviceInfo::Current().Dpi = c.dpi;
        EXPECT_EQ(DeviceHelper::IsTablet(), c.isTablet) << c.size.x;
    }
    DeviceInfo::Current().Dpi = dpi;
    Window::Close();
}

TEST(NotificationsHelper, MovesNightsToTheMorning) {
    setenv("TZ", "UTC", 1);
    tzset();
    auto at = [](int hour, int minute, int second) {
        using namespace std::chrono;
        Clock::UseSteps(DateTime(sys_days(year(2026) / 3 / 1)) + hours(hour) + minutes(minute) +
                        seconds(second));
    };
    // From 8:00, 3600 s lead to 9:00, the first allowed moment, and 14 hours to 22:00, the first
    // forbidden one.
    at(8, 0, 0);
    EXPECT_FALSE(NotificationsHelper::CheckTimeRange(3599));
    EXPECT_TRUE(NotificationsHelper::CheckTimeRange(3600));
    EXPECT_TRUE(NotificationsHelper::CheckTimeRange(14 * 3600 - 1));
    EXPECT_FALSE(NotificationsHelper::CheckTimeRange(14 * 3600));
    at(20, 0, 0);
    // 20:00 plus 3 hours is 23:00, so the delay grows to 13 hours and a second: 09:00:01 the next
    // day.
    EXPECT_EQ(NotificationsHelper::CorrectTimeRange(10800), 46801);
    at(1, 0, 0);
    EXPECT_EQ(NotificationsHelper::CorrectTimeRange(3600), 28801);
    unsetenv("TZ");
    tzset();
}
