/*
 * Checks countdown timers against a clock that moves just when a test steps it, so every expected
 * text is exact. The fixture sets the server's time to 1000 and registers the TimerManager before
 * a model is built, and clears the container afterwards. Models report to a Shown, whose single
 * string records the calls in order, so an extra or a missing call shows up as well.
 */
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/timers/TimerModels.h"
#include "platform/core/FrameLoop.h"
#include <gmock/gmock.h>

using namespace Tallow;

namespace {

template <class T>
struct Shown : ITimerDependent<T>, Trackable {
    void OnTimerStart(T left) override { told += Format("start {0} ", left); }
    void OnTimerTick(T left) override { told += Format("{0} ", left); }
    void OnTimerExpired() override { told += "end"; }
    std::string told;
};

struct TimersTest : testing::Test {
    TimersTest() {
        Clock::UseSteps();
        ServerTime::Init(1000);
        DIContainerShell::Container().RegisterSingleton<TimerManager>();
    }
    ~TimersTest() override { DIContainerShell::Clear(); }
    // Puts the start so that the timer ends the given seconds from now: Ending(25, 100) started 75
    // seconds ago. Negative seconds make a timer that is already over.
    static TimerData Ending(double seconds, int length) {
        return {ServerTime::UtcNow() + std::chrono::milliseconds(int(seconds * 1000)) -
                    std::chrono::seconds(length),
                length};
    }
};

} // namespace

TEST_F(TimersTest, TicksAtMostOnceAFrameAndCarriesTheRest) {
    TimerManager manager;
    manager.OnInjected();
    std::string ticks;
    auto tick = manager.OnSecondTick.Subscribe([&] { ticks += "*"; });
    // 0.75 + 0.75 gives one tick and carries 0.5. The long frame reaches 4.45 but ticks once, and
    // the short frames after it show that the missed seconds are not made up.
    for (double seconds : {0.75, 0.75, 0.75, 0.75, 0.75, 3.7, 0.2, 0.2}) {
        FrameLoop::Step(seconds);
        ticks += "|";
    }
    EXPECT_EQ(ticks, "|*|*|*||*|||");
}

TEST_F(TimersTest, TextsFollowTheServersClock) {
    Shown<std::string> shown;
    // The time left runs 3600.5, 3599.5, 1.5, 0.5, -0.5. Texts round down, so 00:00 is shown
    // before the end, and the last step adds nothing.
    auto model = TimerModelsFactory().Build<StringTimerModel>(Ending(3600.5, 4000), &shown);
    model->Start();
    FrameLoop::Step(1);
    FrameLoop::Step(3598);
    FrameLoop::Step(1);
    FrameLoop::Step(1);
    FrameLoop::Step(1);
    EXPECT_EQ(shown.told, "start 01:00 59:59 00:01 00:00 end");
}

TEST_F(TimersTest, FractionsAndTimersWithoutAnEnd) {
    Shown<float> shown;
    auto model = TimerModelsFactory().Build<NormalizedTimerModelWithDependency>(Ending(25, 100), &shown);
    model->Start();
    model->Stop();
    FrameLoop::Step(1);
    EXPECT_EQ(shown.told, "start 0.25 ");

    Shown<float> over;
    // A timer that is over when started reports its end without a start.
    TimerModelsFactory().Build<NormalizedTimerModelWithDependency>(Ending(-1, 100), &over)->Start();
    EXPECT_EQ(over.told, "end");

    Shown<float> eternal;
    auto endless = TimerModelsFactory().Build<NormalizedTimerModelWithDependency>(
        {ServerTime::UtcNow(), TimerData::Eternal}, &eternal);
    endless->Start();
    FrameLoop::Step(1);
    EXPECT_TRUE(endless->Eternal());
    EXPECT_EQ(eternal.told, "start 1 1 ");
}

TEST_F(TimersTest, AClockThatWasAheadHoldsNoTimerUpOnceItIsPutRight) {
    Shown<std::string> shown;
    ServerTime::Init(1'000'000);
    auto model = TimerModelsFactory().Build<StringTimerModel>({ServerTime::UtcNow(), 60}, &shown);
    model->Start();
    ServerTime::Init(1000);
    // The start now lies far in the future. The first tick shows the full 60 seconds again and the
    // end comes 60 later, so the countdown really restarts; capping the shown text would not be
    // enough.
    FrameLoop::Step(1);
    FrameLoop::Step(60);
    EXPECT_EQ(shown.told, "start 01:00 01:00 end");
}

TEST_F(TimersTest, SavedTimersKeepWholeSeconds) {
    TimerData timer{ServerTime::UtcNow() - std::chrono::milliseconds(58500), 60};
    EXPECT_TRUE(timer.IsActive());
    EXPECT_NEAR(timer.TimeLeft(ServerTime::UtcNow()), 1.5, 1e-9);
    WorkerTimer saved = timer.ToWorkerTimer(7);
    EXPECT_EQ(saved.Id, 7);
    // The start is 1000 - 58.5 = 941.5, and saving drops the half second.
    EXPECT_EQ(saved.StartTime, 941);
    EXPECT_EQ(TimerData::FromWorkerTimer(saved).Length, 60);
    EXPECT_LT(TimerData().TimeLeft(ServerTime::UtcNow()), 0) << "no timer";
    Clock::Pass(1);
    EXPECT_FALSE(timer.IsActive());
}
