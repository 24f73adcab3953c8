/*
 * Checks the texts made from numbers of seconds, at the borders where a form changes its units.
 * Unit letters come from the localization, so a small table is loaded before the first conversion.
 */
#include "framework/helpers/TimeExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Text.h"
#include <gtest/gtest.h>

using namespace Tallow;
using namespace TimeExtensions;

TEST(TimeExtensions, ShowTimesAsThePlayerReadsThem) {
    struct Units : ILocalizationLoader {
        std::vector<LocalizationTable> Load() override {
            return {{{"days_key", "d"}, {"hours_key", "h"}, {"minutes_key", "m"}, {"seconds_key", "s"}}};
        }
    } units;
    LocalizationContainer::Init(units, LocalizationLanguage::EN);

    struct Case {
        std::string (*form)(std::int64_t);
        int time;
        const char* text;
    };
    // 90000 s is a day and an hour: the clock form drops the day, the event form shows it. The
    // form for infinite lives stays with hours up to two days, so 108000 s is 30h, and 172800 s
    // becomes 2d. 86700 s is a day and 5 minutes, of which the timer form shows the minutes.
    for (const Case& c : std::vector<Case>{{ToHhMmSs, 3725, "01:02:05"},
                                           {ToHhMmSs, 90000, "01:00:00"},
                                           {ToEventTimerString, 90000, "1d 01h"},
                                           {ToEventTimerString, 86399, "23:59:59"},
                                           {ToInfiniteLivesString, 3599, "59m 59s"},
                                           {ToInfiniteLivesString, 3600, "1h 00m"},
                                           {ToInfiniteLivesString, 108000, "30h 00m"},
                                           {ToInfiniteLivesString, 172800, "2d 00h"},
                                           {ToTimerString, 3725, "01h 02m"},
                                           {ToTimerString, 125, "02m 05s"},
                                           {ToTimerString, 86700, "05m 00s"},
                                           {ToHhString, 5400, "1.5h"}})
        EXPECT_EQ(c.form(c.time), c.text);
    // The largest fitting unit is used and the rest cut off: 90 s gives 1m, and 59 s gives 0m
    // since there is no smaller unit.
    EXPECT_EQ(ToLivesDuration("90") + ToLivesDuration("59") + ToLivesDuration("7200") +
                  ToLivesDuration("172800"),
              "1m0m2h2d");
    EXPECT_THROW(ToLivesDuration("soon"), FormatError);
}
