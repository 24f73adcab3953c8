/*
 * Runs jobs on background threads and checks how they finish, how a failure is reported and that
 * the process doesn't exit under a running job. The main thread steps frames while it waits,
 * either for the task of a job or for its Update to return true.
 */
#include "framework/helpers/ThreadJobs.h"
#include "platform/core/FrameLoop.h"
#include <gtest/gtest.h>
#include <thread>

using namespace Tallow;

namespace {

struct Job : ThreadActionJob {
    void SetData(std::function<void()> action) { SetUp(std::move(action)); }
    void OnFinished() override { ++finished; }
    int finished = 0;
};

} // namespace

TEST(ThreadJobs, FinishOnTheMainThreadAndTellOfFailures) {
    auto job = ThreadJobFactory().Build<Job, std::function<void()>>([] {});
    EXPECT_FALSE(job->Update());
    Task<> end = job->WaitFor();
    job->Start();
    while (!end.IsDone()) FrameLoop::Step(0.01);
    EXPECT_EQ(job->finished, 1);

    int errors = 0;
    // The former sink is returned and put back at the end, because the sink is shared by the
    // process.
    auto sink = SetErrorSink([&](const std::exception_ptr&, std::string_view) { ++errors; });
    auto failing = ThreadJobFactory().Build<Job, std::function<void()>>([] { throw Exception("disk full"); });
    failing->Start();
    while (!failing->Update()) FrameLoop::Step(0.01);
    // A failed job counts as ended, but OnFinished is left out and the error goes to the sink.
    EXPECT_EQ(failing->finished, 0);
    EXPECT_EQ(errors, 1);
    SetErrorSink(std::move(sink));
}

TEST(ThreadJobs, TheProcessWaitsForAJobThatNobodyHolds) {
    // Runs the statement in a newly started process, because forking one that already has threads
    // is risky.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    auto leaveAtOnce = [] {
        auto write = [] {
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
            std::fputs("written", stderr);
        };
        // The job's pointer is dropped at once and exit follows while the thread still sleeps, so
        // "written" appears only if the process waits for it.
        ThreadJobFactory().Build<Job, std::function<void()>>(write)->Start();
        std::exit(0);
    };
    EXPECT_EXIT(leaveAtOnce(), testing::ExitedWithCode(0), "written");
}
