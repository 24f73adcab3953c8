/*
 * Checks that server time advances with elapsed time and ignores the device's date, and that dates
 * turned into 32-bit seconds stay in range. The switch back to device time counts in debug builds
 * alone, so the test sets that flag and resets it at the end.
 */
#include "framework/core/ServerTime.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/DebugBuild.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Preferences.h"
#include <gtest/gtest.h>

using namespace Tallow;
using namespace std::chrono_literals;

TEST(ServerTime, RunsOnRealTimeWhateverTheDeviceSays) {
    Clock::UseSteps();
    ServerTime::Init(0);
    Clock::Pass(10.5);
    Clock::SetDate(DateTime(std::chrono::sys_days(std::chrono::year(2040) / 1 / 1)));
    EXPECT_EQ(ServerTime::UtcNow(), DateTime(10500ms));
    EXPECT_EQ(ServerTime::ToUnixTimeSeconds(), 10);

    ServerTime::SetIsDisableServerTime(true);
    EXPECT_EQ(ServerTime::ToUnixTimeSeconds(), 10) << "only for testers";
    DebugBuild::Set(true);
    EXPECT_EQ(ServerTime::UtcNow(), Clock::UtcNow());
    ServerTime::SetIsDisableServerTime(false);
    EXPECT_EQ(ServerTime::ToUnixTimeSeconds(), 10);
    DebugBuild::Set(false);
}

TEST(DateTimeExtensions, IntDatesAreWholeSecondsOf32Bits) {
    using namespace DateTimeExtensions;
    // Fractions are cut towards zero: -0.5 s gives 0 rather than -1.
    EXPECT_EQ(ToIntDate(DateTime(-500ms)), 0);
    EXPECT_EQ(ToIntDate(DateTime(1900ms)), 1);
    // 2039 lies beyond the last second that 32 bits can hold, in January 2038, so the result stops
    // at the maximum.
    EXPECT_EQ(ToIntDate(DateTime(std::chrono::sys_days(std::chrono::year(2039) / 1 / 1))), 2147483647);
    EXPECT_EQ(ToIntDate(FromIntDate(1234567890)), 1234567890);
}
