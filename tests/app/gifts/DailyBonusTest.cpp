/*
 * Follows the daily present from the tree in the town through its window to the player's gold. The
 * clock is moved on with Pass, and Kill followed by EnterTown makes a restart, so whatever is
 * checked afterwards must have been saved. Bonus gives the day on the ladder and whether a present
 * is due, while the gold shows what was really paid.
 */
#include "framework/core/ServerTime.h"
#include "tests/app/gifts/GiftsTest.h"
#include "town/gifts/daily/DailyBonusService.h"
#include "town/gifts/daily/DailyBonusTree.h"

namespace Tallow {
namespace {

using namespace std::chrono;
using testing::Contains;
using testing::HasSubstr;

struct DailyBonusTest : GiftsTest {
    void PrepareWithoutOwl(int level) {
        Prepare(level, [](UserDataContainer& player) { player.dailyBonusData.Clear(false); });
    }
    // The time has to lie ahead of the clock, so callers go through their days in rising order.
    void PassUntil(sys_seconds time) { Pass(time - floor<seconds>(Clock::UtcNow())); }
    static DailyBonusService& Bonus() { return The<DailyBonusService>(); }
    static sys_days NextNewYear() {
        return (year_month_day(floor<days>(Clock::UtcNow())).year() + years(1)) / 1 / 1;
    }
};

TEST_F(DailyBonusTest, TheTreeShakesUntilItIsTappedAndTheOwlBringsTheFirstPresent) {
    PrepareWithoutOwl(9);
    EnterTown();
    PlayThroughTown([&] { return Sees("DailyBonusTree/Arrow"); });
    PlayFor(3);
    const auto& shaker = *Find("DailyBonusTree").GetInChildren<BonusTreeShaker>();
    EXPECT_TRUE(shaker.IsShaking());
    EXPECT_FALSE(Sees("DailyBonusTree/Owl"));
    EXPECT_FALSE(Sees("DailyBonusTree/Squirrel"));

    PlayUpTo<DailyBonusWindowModel>();
    EXPECT_FALSE(shaker.IsShaking());
    const int gold = Gold();
    // A tap beside the window must leave it open, with the present still to be taken.
    TapAt({20, 20});
    EXPECT_FALSE(Sees("DailyBonusWindowView/Close"));
    Tap("DailyBonusWindowView/Get");
    EXPECT_EQ(Gold(), gold + 20);
    EXPECT_TRUE(Meets<EnableNotificationWindowModel>());
    EXPECT_TRUE(Sees("DailyBonusTree/Squirrel"));

    PlayFor(3);
    LookAt(Find("DailyBonusTree").Position());
    TapAt(PointOf("DailyBonusTree/Owl"));
    AwaitWindow<DailyBonusWindowModel>();
    Tap("DailyBonusWindowView/Get");
    AwaitNoWindow();
    EXPECT_EQ(Gold(), gold + 20);
    EXPECT_THAT(AnalyticsLines("product"), Contains(HasSubstr("\"manual\"")));
}

TEST_F(DailyBonusTest, AnIntroductionThatIsCutShortLeavesThePresent) {
    PrepareWithoutOwl(9);
    EnterTown();
    PlayThroughTown([&] { return Sees("DailyBonusTree/Arrow"); });
    Kill();

    EnterTown();
    EXPECT_TRUE(Meets<DailyBonusWindowModel>());
    // Meets has played the town through, the window included, so the ladder has gone on from 0 to
    // 1.
    EXPECT_EQ(Bonus().GetCurrentDay(), 1);
}

TEST_F(DailyBonusTest, TheLadderClimbsOverNewYearAndNoKillPaysTwice) {
    PrepareWithoutOwl(12);
    // Day 0 is the 28th of December and day 4 is New Year. Missing day 2 puts day 3 back to step
    // 0; from there day 9 reaches step 6, and day 10 begins again.
    const sys_days first = NextNewYear() - days(4);
    // The third day is missed; the ladder that begins after it ends on the tenth.
    const std::vector<std::pair<int, int>> steps{{0, 0}, {1, 1}, {3, 0}, {4, 1}, {5, 2},
                                                 {6, 3}, {7, 4}, {8, 5}, {9, 6}, {10, 0}};
    const int goldOfStep[] = {20, 0, 30, 0, 0, 0, 60};
    int gold = 0;
    for (const auto& [day, step] : steps) {
        SCOPED_TRACE(day);
        // Even days come at 23:50 and odd ones at 0:05. Days 0 and 1 are thus 15 minutes apart and
        // days 3 and 4 nearly 48 hours, yet both count as neighbours: the date decides, not the
        // span.
        PassUntil(first + days(day) + (day % 2 ? 5min : 23h + 50min));
        EnterTown();
        if (day == 0) gold = Gold();
        PlayUpTo<DailyBonusWindowModel>();
        EXPECT_EQ(Bonus().GetCurrentDay(), step);
        Tap("DailyBonusWindowView/Get");
        // Killed straight after the tap, so the payment must already be saved. The restart then
        // must neither lose it nor pay again.
        Kill();

        EnterTown();
        EXPECT_FALSE(Bonus().IsCanGetReward());
        EXPECT_EQ(Gold(), gold += goldOfStep[step]);
        Kill();
    }
}

TEST_F(DailyBonusTest, TheQueueWaitsForOneWhoTapsTheOwlBeforeSheCalls) {
    PrepareWithoutOwl(12);
    EnterTown();
    PlayUpTo<DailyBonusWindowModel>();
    Tap("DailyBonusWindowView/Get");
    Kill();

    Pass(24h);
    BootIntoTown();
    LookAt(Find("DailyBonusTree").Position());
    TapAt(PointOf("DailyBonusTree/Owl"));
    AwaitWindow<DailyBonusWindowModel>();
    // Gives the queue time to bring its own window, which must not be added to the one opened by
    // hand.
    PlayFor(4);
    EXPECT_EQ(OpenWindows().size(), 1u);
    Tap("DailyBonusWindowView/Get");
    PlayUpTo<SupportWorkerWindowModel>(); // the next in the queue
}

TEST_F(DailyBonusTest, LivesAreShownAsATimeAndFlyToThePlayButton) {
    Prepare(12, [](UserDataContainer& player) { player.dailyBonusData.SetSpendDay(3); });
    Pass(days(1));
    EnterTown();
    PlayUpTo<DailyBonusWindowModel>();
    AwaitShown("DailyBonusWindowView/Get");
    // The amount is 1800 seconds, which has to be read as 30 minutes.
    EXPECT_TRUE(Reads("30m"));
    EXPECT_FALSE(Reads("1800"));
    Tap("DailyBonusWindowView/Get");
    AwaitShown("DailyBonusAnimateItem");
    AwaitGone("DailyBonusAnimateItem");
}

TEST_F(DailyBonusTest, AClockThatIsSetBackBringsNothing) {
    PreparePlayer(12);
    OpenTown();
    // Sets the server's time back by three days, or 259200 seconds. No present may be due, and the
    // ladder stays at 1.
    ServerTime::Init(ServerTime::ToUnixTimeSeconds() - 3 * 24 * 3600);
    EXPECT_FALSE(Bonus().IsCanGetReward());
    EXPECT_EQ(Bonus().GetCurrentDay(), 1);
}

} // namespace
} // namespace Tallow
