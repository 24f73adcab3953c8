/*
 * Checks how notifications are timed and how the game acts on one that launched it. The planning
 * tests share a fixture that fixes both clock and time zone, so their dates and delays can be
 * written out as numbers. The launch test drives a container of handlers through a task that is
 * dropped, one that fails and one that finds no handler.
 */
#include "analytics/notifications/NotificationDates.h"
#include "analytics/notifications/NotificationLaunch.h"
#include "analytics/notifications/NotificationSortManager.h"
#include "framework/helpers/DeviceHelpers.h"
#include "platform/core/Clock.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"

#include <gmock/gmock.h>

namespace Tallow {
namespace {

using namespace std::chrono_literals;

/// Noon of the day before the clocks go forward, in the middle of Europe.
struct NotificationPlanning : testing::Test {
    // Noon in this zone is 11:00 UTC in winter. The C library takes up the new zone at tzset, and
    // the zone holds for the whole process, so the destructor removes it.
    NotificationPlanning() {
        setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
        tzset();
        Clock::UseSteps(std::chrono::sys_days(2026y / 3 / 28) + 11h);
    }
    ~NotificationPlanning() override {
        unsetenv("TZ");
        tzset();
    }
    static DeviceDate Date(const char* text) { return NotifiationExtensions::ToDate(text).value(); }
    static Notification After(int seconds, bool isOnTime = false) {
        return {.AddSeconds = seconds, .IgnoreCorrection = isOnTime};
    }
};

TEST_F(NotificationPlanning, DatesAreThoseOfTheDevice) {
    using namespace NotificationHelper;
    EXPECT_EQ(DeviceNow(), Date("28/03/2026 12:00:00"));
    // The night between has no hour from 02:00 to 03:00, so noon to noon is 23 hours.
    EXPECT_EQ(SecondsUntil(Date("29/03/2026 12:00:00")), 23 * 3600);
    EXPECT_EQ(CorrectNotificationTime(Date("28/03/2026 19:00:00")), Date("28/03/2026 19:00:00"));
    // 19:00:00 is still allowed. One second later is too late, and the notification waits for
    // 19:00 of the next day.
    EXPECT_EQ(CorrectNotificationTime(Date("28/03/2026 19:00:01")), Date("29/03/2026 19:00:00"));
    // The fixture's day is itself a Saturday, so the next one is a week away and not today.
    EXPECT_EQ(NotifiationExtensions::NextDayOfWeek(DeviceNow(), std::chrono::Saturday),
              Date("04/04/2026 12:00:00"));
    // A day that doesn't exist, another order of parts, a missing time and trailing text are each
    // refused.
    for (const char* wrong :
         {"", "30/02/2026 10:00:00", "2026-03-28 10:00:00", "28/03/2026", "28/03/2026 10:00:00 pm"})
        EXPECT_FALSE(NotifiationExtensions::ToDate(wrong)) << wrong;
}

TEST_F(NotificationPlanning, RemindersMakeRoomForThoseThatAreOnTime) {
    // Reminders stand 14400 seconds apart: 100, 14500, 28900. One that is on time keeps its 3600,
    // whatever its place in the list, and the reminder after it moves to 3600 + 14400 = 18000. In
    // the last case the reminder at 100 stays, although the next is less than 14400 seconds behind
    // it.
    const std::pair<std::vector<Notification>, std::vector<int>> cases[] = {
        {{After(300), After(100), After(200)}, {100, 14500, 28900}},
        {{After(3600), After(3600, true)}, {3600, 18000}},
        {{After(3600, true), After(3600)}, {3600, 18000}},
        {{After(100), After(200), After(3600, true)}, {100, 3600, 18000}},
    };
    for (auto [notifications, expected] : cases) {
        NotificationSortManager::SortNotifications(notifications);
        std::vector<int> delays;
        for (const Notification& one : notifications) delays.push_back(one.AddSeconds);
        EXPECT_EQ(delays, expected);
    }
}

TEST_F(NotificationPlanning, AnyListEndsInOrderAndByDay) {
    // The fixed seed gives the same lists in every run, so the round printed by a failure can be
    // found again.
    Random random(7);
    for (int round = 0; round < 300; ++round) {
        std::vector<Notification> list;
        for (int i = 0; i < 14; ++i) list.push_back(After(3600 * random.Next(1, 40), random.Next(2) == 0));
        NotificationSortManager::SortNotifications(list);
        ASSERT_TRUE(std::ranges::is_sorted(list, {}, &Notification::AddSeconds)) << round;
        for (size_t i = 0; i < list.size(); ++i) {
            ASSERT_TRUE(NotificationsHelper::CheckTimeRange(list[i].AddSeconds)) << round;
            // A notification that is on time may follow closely on another, but a reminder behind
            // it must keep its distance. The check of the hour above holds for both kinds.
            if (i == 0 || list[i].IgnoreCorrection) continue;
            ASSERT_GE(list[i].AddSeconds - list[i - 1].AddSeconds,
                      NotificationSortManager::NotificationRangeSeconds)
                << round;
        }
    }
}

struct SlowHandler : IActionableHandler {
    Task<> Process(NotificationData) override {
        if (Fails) throw Exception("No window");
        // Nothing completes this, so the task hangs here until its owner drops it.
        Completion<> never;
        co_await never;
    }
    ActionableType TypeHandler() const override { return ActionableType::SevenDay; }
    bool Fails = false;
};

TEST(NotificationLaunch, IsActedOnOnceUnlessItsHandlerFails) {
    ActionableHandlerContainer launches;
    auto handler = std::make_shared<SlowHandler>();
    launches.RegisterHandler(handler);

    launches.Handle({.ActionableType = ActionableType::SevenDay});
    launches.Handle({.ActionableType = ActionableType::Offers}); // comes too late
    {
        // The task is destroyed at the end of this block while its handler still waits, as when a
        // scene goes away. The launch counts as acted on all the same and isn't pending
        // afterwards.
        Task<> ofTheScene = launches.ProcessActiveHandler();
        EXPECT_TRUE(launches.IsHandlerExist());
    }
    EXPECT_FALSE(launches.Pending());

    handler->Fails = true;
    launches.Handle({.ActionableType = ActionableType::SevenDay});
    int errors = 0;
    // The sink belongs to the whole process, so the former one is put back before the results are
    // checked.
    ErrorSink sink = SetErrorSink([&](auto&&...) { ++errors; });
    TaskScope tasks;
    tasks.Run(launches.ProcessActiveHandler());
    SetErrorSink(sink);
    EXPECT_EQ(errors, 1);
    EXPECT_TRUE(launches.IsHandlerExist());

    // With no handler registered, the launch must stay pending for one that may come later.
    ActionableHandlerContainer unserved;
    unserved.Handle({.ActionableType = ActionableType::SupportWorker});
    tasks.Run(unserved.ProcessActiveHandler());
    EXPECT_TRUE(unserved.Pending());
}

} // namespace
} // namespace Tallow
