#include "framework/core/ServerTime.h"
#include "tests/data/PlayerServices.h"

using namespace Tallow;

namespace {

class LivesTest : public PlayerServices {
protected:
    PlayerProfile& Profile() { return *Get<PlayerProfile>(); }
    LivesUpdater& Lives() { return *Get<LivesUpdater>(); }
};

TEST_F(LivesTest, ComeBackWhilePlaying) {
    Lives().Init();
    for (int i = 0; i < 3; ++i) Profile().SpendLive();
    EXPECT_EQ(Lives().TimeLeft(), "30:00");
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

TEST_F(LivesTest, ComeBackWhileTheGameIsClosed) {
    struct Case {
        int seconds, lives;
        std::string left;
    };
    for (const Case& c :
         {Case{200, 2, "26:40"}, Case{1800, 3, "30:00"}, Case{4000, 4, "23:20"}, Case{5400, 5, ""}}) {
        Lives().Init();
        Profile().AddLives(5, LifeTargetTypes::Purchase);
        for (int i = 0; i < 3; ++i) Profile().SpendLive();
        Clock::Pass(c.seconds);
        Restart();
        Lives().Init();
        EXPECT_EQ(Profile().Lives(), c.lives) << c.seconds;
        EXPECT_EQ(Lives().TimeLeft(), c.left) << c.seconds;
    }
}

TEST_F(LivesTest, AGivenLifeLeavesTheCountdownRunning) {
    Lives().Init();
    Lives().Init(); // as at each opening of the town
    for (int i = 0; i < 3; ++i) Profile().SpendLive();
    FrameLoop::Step(100);
    Profile().AddLives(1, LifeTargetTypes::Purchase);
    EXPECT_EQ(Lives().TimeLeft(), "28:20");
    EXPECT_EQ(Profile().GetProperty("full_recovery_time"), ServerTime::ToUnixTimeSeconds() + 1700 + 1800);
    Profile().AddLives(2147483647, LifeTargetTypes::Purchase);
    EXPECT_EQ(Profile().Lives(), 5);
    EXPECT_EQ(Lives().TimeLeft(), "");
}

TEST_F(LivesTest, AClockThatIsSetBackDelaysNoLife) {
    Lives().Init();
    for (int i = 0; i < 3; ++i) Profile().SpendLive();
    ServerTime::Init(ServerTime::ToUnixTimeSeconds() - 86400);
    FrameLoop::StepFor(1802);
    EXPECT_EQ(Profile().Lives(), 3);

    Restart();
    Lives().Init();
    Clock::Pass(3600);
    Restart();
    Lives().Init();
    EXPECT_EQ(Profile().Lives(), 5);
}

TEST_F(LivesTest, OneLongTickGrantsALifeForEachIntervalGone) {
    Lives().Init();
    for (int i = 0; i < 4; ++i) Profile().SpendLive();
    FrameLoop::Step(2 * 1800 + 100);
    EXPECT_EQ(Profile().Lives(), 3);
    EXPECT_EQ(Lives().TimeLeft(), "28:20");
}

TEST_F(LivesTest, WhatCameBackWhileTheGameSleptCountsBeforeAGivenLife) {
    Lives().Init();
    for (int i = 0; i < 4; ++i) Profile().SpendLive();
    Clock::Pass(1900);
    Profile().AddLives(1, LifeTargetTypes::Game);
    EXPECT_EQ(Profile().Lives(), 3);
    EXPECT_EQ(Lives().TimeLeft(), "28:20");
    EXPECT_EQ(Profile().GetProperty("full_recovery_time"), ServerTime::ToUnixTimeSeconds() + 1700 + 1800);
}

TEST_F(LivesTest, TheCountdownAfterUnlimitedLivesIsForAllThatAreMissing) {
    Lives().Init();
    for (int i = 0; i < 2; ++i) Profile().SpendLive();
    const int end = ServerTime::ToUnixTimeSeconds() + 600;
    Profile().UserDataContainer->playerData.SetProperty(GamePropertyNames::InfinityLivesEnd, end);
    Profile().AddLives(1, LifeTargetTypes::Purchase);
    FrameLoop::StepFor(601);
    EXPECT_EQ(Profile().Lives(), 4);
    Profile().SpendLive();
    EXPECT_EQ(Profile().GetProperty("full_recovery_time"), ServerTime::ToUnixTimeSeconds() + 2 * 1800);
}

TEST_F(LivesTest, ResourcesNeverGoBelowZeroNorBeyondTheirRange) {
    int changes = 0;
    Subscription listener = Profile().OnGoldChangedEvent.Subscribe([&] { ++changes; });
    EXPECT_FALSE(Profile().SpendGold(501, "life"));
    EXPECT_EQ(changes, 0);
    EXPECT_TRUE(Profile().SpendGold(500, "life")) << "to the last coin";
    EXPECT_TRUE(Profile().AddGold(2147483647));
    EXPECT_EQ(Profile().Gold(), 2147483647);
    Profile().AddLives(-6, LifeTargetTypes::Game);
    EXPECT_EQ(Profile().Lives(), 5);
}

} // namespace
