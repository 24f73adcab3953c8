/*
 * Plays out how lost lives come back with time and compares the count and the countdown text with
 * numbers worked out by hand. The fixture's helpers change the profile, move the clock or build
 * the services anew, and LivesUpdater has to come to the same result by each of these ways. A life
 * takes 1,800 seconds, and a player starts with five. Init has to run after the stored state is
 * set and before the first look at the countdown.
 */
#include "framework/core/ServerTime.h"
#include "tests/data/PlayerServices.h"

using namespace Tallow;

namespace {

class LivesTest : public PlayerServices {
protected:
    PlayerProfile& Profile() { return *Get<PlayerProfile>(); }
    LivesUpdater& Lives() { return *Get<LivesUpdater>(); }

    void Lose(int count) { Profile().AddLives(-count, LifeTargetTypes::Game); }
    void Give(int count) { Profile().AddLives(count, LifeTargetTypes::Purchase); }
    void Wait(int seconds) { FrameLoop::Step(seconds); }
    // The time passes without a frame, so the lives due can only come from the saved state once
    // Init runs. Lives() looks the service up at each call and so finds the one that is there
    // after Restart.
    void Close(int seconds) {
        Clock::Pass(seconds);
        Restart();
        Lives().Init();
    }
    /// Unlimited lives; then the player comes home from a level.
    void Begin(int seconds) {
        user->playerData.SetProperty(GamePropertyNames::InfinityLivesEnd, ServerTime::In(seconds));
        Lives().Init();
    }
    /// By so many seconds.
    void SetClock(int seconds) {
        // The shift counts from the server time of the moment, so shifts add up. The frame lets
        // the updater meet each jump before the next deed.
        ServerTime::Init(ServerTime::In(seconds));
        FrameLoop::Step(1);
    }
};

TEST_F(LivesTest, ComeBackWhilePlaying) {
    Lives().Init();
    for (int i = 0; i < 3; ++i) Profile().SpendLive();
    EXPECT_EQ(Lives().TimeLeft(), "30:00");
    // One second short of the interval, so still 2 lives. The steps add up to 1,799, 1,802, 5,398
    // and 5,401 seconds, on both sides of 1,800 and 5,400.
    FrameLoop::StepFor(1799);
    EXPECT_EQ(Profile().Lives(), 2);
    FrameLoop::StepFor(3);
    EXPECT_EQ(Profile().Lives(), 3);
    FrameLoop::StepFor(3596);
    EXPECT_EQ(Profile().Lives(), 4) << "after 5,398 seconds";
    FrameLoop::StepFor(3);
    EXPECT_EQ(Profile().Lives(), 5);
    EXPECT_EQ(Lives().TimeLeft(), "");
}

TEST_F(LivesTest, FollowFromWhatIsSavedAndFromTheClock) {
    constexpr int Day = 24 * 60 * 60;
    struct Case {
        const char* Name;
        std::function<void()> Deeds;
        int Lives;
        std::string Left;
    };
    // Left is 1,800 seconds less what has run of the current interval. Closed for 4,000 seconds,
    // two lives return and 400 seconds are over: 2 + 2 = 4 lives and 1,400 seconds, "23:20". Lives
    // also return behind endless ones: 3,721 seconds bring 1 to 3, the loss leaves 2, and 1,800 -
    // 121 gives "27:59". A clock set back starts the interval again.
    const std::vector<Case> cases{
        {"closed", [&] { Lose(3), Close(200); }, 2, "26:40"},
        {"closed for a life's time", [&] { Lose(3), Close(1800); }, 3, "30:00"},
        {"closed for longer", [&] { Lose(3), Close(4000); }, 4, "23:20"},
        {"closed until all are back", [&] { Lose(3), Close(5400); }, 5, ""},
        {"two intervals in one frame", [&] { Lose(4), Wait(2 * 1800 + 100); }, 3, "28:20"},
        {"given", [&] { Lose(3), Wait(100), Give(1); }, 3, "28:20"},
        {"given after a sleep", [&] { Lose(4), Clock::Pass(1900), Give(1); }, 3, "28:20"},
        {"given more than there is room for", [&] { Lose(3), Give(2147483647); }, 5, ""},
        {"lost again after all were back", [&] { Lose(1), Wait(2000), Lose(1); }, 4, "30:00"},

        {"endless", [&] { Lose(5), Begin(3600), Wait(3000); }, 0, ""},
        {"endless has ended", [&] { Lose(5), Begin(3600), Wait(3700); }, 2, "28:20"},
        {"endless has ended, then lost", [&] { Lose(4), Begin(3600), Wait(3721), Lose(1); }, 2, "27:59"},
        {"endless has ended while closed", [&] { Lose(2), Begin(600), Close(700); }, 3, "18:20"},
        {"given while endless", [&] { Lose(3), Begin(600), Give(1), Wait(601); }, 5, ""},

        {"the clock is set back", [&] { Lose(3), SetClock(-Day), Wait(1800); }, 3, "30:00"},
        {"set back while closed", [&] { Lose(3), SetClock(-Day), Close(1900); }, 3, "28:20"},
        {"set forth and back", [&] { Lose(3), SetClock(1800), SetClock(-1800), Wait(100); }, 3, "28:20"},
        {"set back and forth", [&] { Lose(3), SetClock(-Day), SetClock(Day); }, 5, ""},
    };
    for (const Case& c : cases) {
        // The clock runs on from case to case, so the cases use spans only, and the player starts
        // afresh in each.
        user->SetDefaultUserData();
        Lives().Init();
        c.Deeds();
        EXPECT_EQ(Profile().Lives(), c.Lives) << c.Name;
        EXPECT_EQ(Lives().TimeLeft(), c.Left) << c.Name;
    }
}

TEST_F(LivesTest, NoMaximumIsTooHigh) {
    constexpr int Most = std::numeric_limits<int>::max();
    user->playerData.SetProperty(GamePropertyNames::MaxLivesCount, Most);
    Lives().Init();
    // One life is missing, so the wait is one interval, though 1,800 seconds for each of Most
    // lives would overflow an int.
    Lose(1);
    EXPECT_EQ(Lives().TimeLeft(), "30:00");
    Wait(1800);
    EXPECT_EQ(Profile().Lives(), Most);
}

TEST_F(LivesTest, ResourcesNeverGoBelowZeroNorBeyondTheirRange) {
    int changes = 0;
    Subscription listener = Profile().OnGoldChangedEvent.Subscribe([&] { ++changes; });
    EXPECT_FALSE(Profile().SpendGold(501, "life"));
    EXPECT_EQ(changes, 0);
    EXPECT_TRUE(Profile().SpendGold(500, "life")) << "to the last coin";
    EXPECT_TRUE(Profile().AddGold(2147483647));
    EXPECT_EQ(Profile().Gold(), 2147483647);
    // Six lives cannot be taken from five, and the call then takes none instead of stopping at
    // zero.
    Profile().AddLives(-6, LifeTargetTypes::Game);
    EXPECT_EQ(Profile().Lives(), 5);
}

} // namespace
