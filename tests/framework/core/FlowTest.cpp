/*
 * Runs flows on a clock that moves by steps and compares the log they write with expected lines,
 * which show how far a flow came and how it ended. The tests switch to that clock and empty the
 * log first, so durations are exact and earlier lines don't count. A scoped time measurement is
 * checked through its log line in the same way.
 */
#include "framework/core/Flow.h"
#include "framework/core/StopwatchHelper.h"
#include "framework/events/EventAwaiter.h"
#include "platform/core/FrameLoop.h"
#include "tests/framework/LogLines.h"
#include <gmock/gmock.h>

using namespace Tallow;
using testing::ElementsAre;
using testing::StartsWith;

namespace {
struct GoOn {};
} // namespace

TEST(Flow, StopsBetweenStepsWhenItIsCancelled) {
    Clock::UseSteps();
    LogLines::Take();
    std::stop_source source;
    EventAwaiter<GoOn> awaiter;
    Task<> flow = Flow(source.get_token(), "Show")
                      .WithVoid([] {}, "Dim")
                      .WithTask([&] { return awaiter.Await(); })
                      .WithVoid([] { FAIL() << "it was cancelled"; })
                      .Run();
    FrameLoop::Step(0.25);
    source.request_stop();
    // The request doesn't break off the step that is waiting: the flow stays in it until the event
    // arrives, and the step after it is then skipped.
    EXPECT_FALSE(flow.IsDone());
    EventsBus::Publish<GoOn>();
    FrameLoop::Step(0.25);
    flow.Result();
    // Two frames of 0.25 s pass while the second step waits, hence 500ms. Numbering starts at 0
    // and counts the named step too, so the unnamed one is 'Step #1'.
    EXPECT_THAT(LogLines::Take(),
                ElementsAre("INFO |Flow|-|Flow 'Show' started", "INFO |Flow|-|Flow 'Show' step 'Dim' started",
                            "INFO |Flow|-|Flow 'Show' step 'Dim' completed after 0ms",
                            "INFO |Flow|-|Flow 'Show' step 'Step #1' started",
                            "INFO |Flow|-|Flow 'Show' step 'Step #1' completed after 500ms",
                            "INFO |Flow|-|Flow 'Show' canceled",
                            "INFO |Flow|-|Flow 'Show' completed after 500ms"));
}

TEST(Flow, AFailingStepEndsItWithItsErrorAndACancelledOneQuietly) {
    Clock::UseSteps();
    LogLines::Take();
    Task<> failed = Flow({}, "Bad").WithVoid([] { throw Exception("no"); }).WithVoid([] { FAIL(); }).Run();
    EXPECT_THROW(failed.Result(), Exception);
    auto lines = LogLines::Take();
    // The failure is the last line: a flow that ends with an error doesn't report its completion.
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_THAT(lines[2],
                StartsWith("ERROR|Flow|-|Flow 'Bad' step 'Step #0' failed after 0ms --> Exception: no"));

    Task<> left = Flow({}, "Good")
                      .WithVoid([] { throw FlowCanceledException("enough"); })
                      .WithVoid([] { FAIL(); })
                      .Run();
    left.Result();
    EXPECT_EQ(LogLines::Take()[2], "INFO |Flow|-|Flow 'Good' step 'Step #0' canceled after 0ms: enough");
}

TEST(StopwatchHelper, WritesHowLongABlockTook) {
    Clock::UseSteps();
    LogLines::Take();
    {
        // Braces in the name come out doubled, and 1.5 s is written as 1,500 ms.
        auto measurement = StopwatchHelper::Profile("Reading {levels}");
        Clock::Pass(1.5);
    }
    EXPECT_THAT(LogLines::Take(), ElementsAre("DEBUG|StopwatchHelper|-|Reading {{levels}} took '1,500 ms'"));
}
