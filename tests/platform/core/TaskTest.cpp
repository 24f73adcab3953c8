/*
 * Runs coroutine tasks on a clock and a frame loop that are advanced by hand, to pin down when a
 * task resumes, what ends it and where its errors go. A test starts tasks, steps the loop so that
 * their waits can end, and then reads a task's result or the log that the tasks share. The order
 * of the log entries is often the very thing checked, so moving a push or a step changes what a
 * test means. Owners are dropped at awkward moments, such as from inside the task they own, to
 * show that a task then ends once and runs no further than its next wait.
 */
#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Waits.h"

#include <gtest/gtest.h>
#include <thread>

using namespace Tallow;

namespace {

class TaskTest : public testing::Test {
protected:
    // The fixture is built anew for each test, so time moves by the amounts given to the loop's
    // steps before any task begins to wait.
    TaskTest() { Clock::UseSteps(); }
    std::vector<std::string> log;

    // Lives inside a coroutine and logs when that coroutine's locals are destroyed, whether it ran
    // to its end or was dropped while waiting. It holds the log by reference, so the log must
    // outlive the task.
    struct Note {
        std::vector<std::string>& log;
        std::string text;
        ~Note() { log.push_back(text); }
    };
};

// Costs one frame for each call, as the sum is returned only after the wait.
Task<int> Add(int a, int b) {
    co_await NextFrame();
    co_return a + b;
}

TEST_F(TaskTest, StartsAtOnceAndHandsResultsUp) {
    auto sum = [](std::vector<std::string>& log) -> Task<int> {
        log.push_back("started");
        int first = co_await Add(1, 2);
        co_return first + co_await Add(3, 4);
    };
    // The first step ends Add(1, 2) with 3 and begins Add(3, 4) in the same pass, so it takes the
    // second step to get 7 and the total of 10.
    Task<int> task = sum(log);
    EXPECT_EQ(log, std::vector<std::string>{"started"});
    FrameLoop::Step(0.1);
    EXPECT_FALSE(task.IsDone()) << "a wait for the next frame never ends in the pass in which it began";
    FrameLoop::Step(0.1);
    EXPECT_EQ(task.Result(), 10);
}

TEST_F(TaskTest, DroppingAnOwnerEndsTasksInEveryStateOfWaiting) {
    Completion<> never;
    std::stop_source stop;
    // These are functions that make a wait, not waits, because each round below needs fresh ones.
    // The completion is captured by reference, so that cancelling and replacing it reaches them
    // all.
    std::vector<std::function<Task<>()>> waits = {
        [] { return AsTask(NextFrame()); },
        [] { return AsTask(NextLateUpdate()); },
        [] { return AsTask(EndOfFrame()); },
        [] { return AsTask(Seconds(5)); },
        [] { return AsTask(RealMilliseconds(5000)); },
        [] { return AsTask(Until([] { return false; })); },
        [&] { return AsTask(never); },
        [=] { return AsTask(Seconds(5, stop.get_token())); },
        [&] { return AsTask(FirstOf(Seconds(5), never)); },
        [&] { return AllOf(Seconds(5), never, NextFrame()); },
        [] { return AsTask(OnPool([] { std::this_thread::sleep_for(std::chrono::milliseconds(20)); })); },
        [=] { return AsTask(Quietly(Until([] { return false; }, stop.get_token()))); },
    };
    // The callable is taken by value and so lives in the coroutine with the wait it made. The
    // endless second wait holds the tasks whose first wait ends within the steps, so that only the
    // scope can end them.
    auto work = [](auto wait, std::vector<std::string>& log) -> Task<> {
        Note note{log, "ended"};
        co_await wait();
        co_await Until([] { return false; });
    };
    // With no frame the tasks are dropped in their first wait. After one or two, short waits such
    // as NextFrame have ended and those tasks are dropped in their second one, while the
    // five-second waits are still pending.
    for (int frames : {0, 1, 2}) {
        log.clear();
        {
            TaskScope scope;
            for (auto& wait : waits) scope.Run(work(wait, log));
            for (int i = 0; i < frames; ++i) FrameLoop::Step(0.1);
            EXPECT_TRUE(log.empty());
        }
        EXPECT_EQ(log.size(), waits.size());
        // With the tasks gone, this sets off what might still be registered for them: the
        // completion ends, and ten seconds pass the longest timer. The completion is replaced only
        // afterwards, since it takes a single outcome and the next round needs an open one.
        never.Cancel();
        FrameLoop::Step(10);
        never = {};
    }
}

TEST_F(TaskTest, ATaskMayDropItsOwnOwner) {
    auto scope = std::make_unique<TaskScope>();
    auto inner = [&]() -> Task<> {
        Note note{log, "inner ended"};
        co_await NextFrame();
        // Drops outer, which awaits this very coroutine. The running code goes on to its next
        // co_await and ends there, so the inner note is logged before the outer one.
        scope.reset();
        log.push_back("still running");
        co_await NextFrame();
        log.push_back("never reached");
    };
    auto outer = [&]() -> Task<> {
        Note note{log, "outer ended"};
        co_await inner();
        log.push_back("never reached");
    };
    scope->Run(outer());
    // Takes more frames than the story needs, so that a task wrongly left alive would have time to
    // log "never reached".
    for (int i = 0; i < 4; ++i) FrameLoop::Step(0.1);
    EXPECT_EQ(log, (std::vector<std::string>{"still running", "inner ended", "outer ended"}));
}

TEST_F(TaskTest, ATaskMayEndRightAfterItDroppedItsOwner) {
    auto scope = std::make_unique<TaskScope>();
    auto work = [&]() -> Task<> {
        Note note{log, "ended"};
        co_await NextFrame();
        // No wait follows, so the task comes to its own end with its owner already gone. Its
        // locals must still be destroyed exactly once.
        scope.reset();
    };
    scope->Run(work());
    FrameLoop::Step(0.1);
    EXPECT_EQ(log, std::vector<std::string>{"ended"});
}

TEST_F(TaskTest, AQuestionMayEndTheTaskThatAsksIt) {
    // An answer of false would keep the wait going and true would end it; in both cases the task
    // is already gone when the answer comes back.
    for (bool answer : {false, true}) {
        auto scope = std::make_unique<TaskScope>();
        scope->Run(AsTask(Until([&scope, answer] {
            const bool kept = answer; // the question itself is gone with its task
            scope.reset();
            return kept;
        })));
        FrameLoop::Step(0.1);
        EXPECT_FALSE(scope);
    }
}

TEST_F(TaskTest, ATaskOutlivesOneThatAwaitedItWithoutOwningIt) {
    Task<int> shared = Add(1, 2);
    auto watch = [&]() -> Task<> { log.push_back(std::to_string(co_await shared)); };
    {
        // Leaving the block destroys the watcher while it waits. The shared task belongs to the
        // test and still gets its result, but nobody is left to log it.
        Task<> dropped = watch();
    }
    FrameLoop::Step(0.1);
    EXPECT_EQ(shared.Result(), 3);
    EXPECT_TRUE(log.empty());
}

TEST_F(TaskTest, TasksGoOnAtTheirPointOfTheFrameInTheOrderOfTheirComing) {
    auto say = [&](Wait wait, std::string word) -> Task<> {
        co_await std::move(wait);
        log.push_back(word);
    };
    auto twice = [&]() -> Task<> {
        co_await NextFrame();
        co_await NextFrame();
        log.push_back("newer");
    };
    // Declared after the lambdas and so destroyed before them: the coroutines reach their captures
    // through the lambda objects, which must outlive them.
    TaskScope scope;
    Subscription updates = FrameLoop::On(FramePhase::Updates, [&] {
        log.push_back("|");
        // In the second frame "older" precedes "newer", because its wait began before the other
        // task's second one. Of the three waits begun here, the late update and the end of the
        // frame still come in this frame, in the order of the phases and not of the calls, while
        // NextFrame has to wait for the third.
        if (Clock::FrameCount() != 2) return;
        scope.Run(say(NextFrame(), "next"));
        scope.Run(say(EndOfFrame(), "drawn"));
        scope.Run(say(NextLateUpdate(), "late"));
    });
    scope.Run(twice());
    scope.Run(say(Seconds(2), "older"));
    for (int i = 0; i < 3; ++i) FrameLoop::Step(1);
    EXPECT_EQ(log, (std::vector<std::string>{"|", "|", "older", "newer", "late", "drawn", "|", "next"}));
}

TEST_F(TaskTest, TimesRunOnTheSteppedClock) {
    // At half speed one stepped second is half a second of game time, so the real wait ends after
    // the first second and the game wait after the second.
    Clock::SetTimeScale(0.5);
    Task<> game = AsTask(Seconds(1)), real = AsTask(RealMilliseconds(1000));
    FrameLoop::StepFor(1);
    EXPECT_TRUE(real.IsDone());
    EXPECT_FALSE(game.IsDone());
    FrameLoop::StepFor(1);
    EXPECT_TRUE(game.IsDone());
}

TEST_F(TaskTest, ChainedCompletionsGoOnInOneFrame) {
    Completion<int> first, second;
    auto pass = [&]() -> Task<> { second.Set(co_await first + 1); };
    auto take = [&]() -> Task<int> { co_return co_await second; };
    Task<int> result = take();
    Task<> passing = pass();
    // The step below resumes the first waiter, which sets the second completion to 1 + 1, and the
    // task waiting for that goes on in the same step. The refused 5 would have made it 6.
    EXPECT_TRUE(first.Set(1));
    EXPECT_FALSE(first.Set(5)) << "the first outcome counts";
    EXPECT_FALSE(result.IsDone()) << "never inside the setter's call";
    FrameLoop::Step(0.1);
    EXPECT_EQ(result.Result(), 2);
}

TEST_F(TaskTest, AValueThatCantBeCopiedIsAnErrorToWhoWaits) {
    struct Fragile {
        Fragile() = default;
        // Declaring a copy constructor leaves the type without a move constructor, so moving a
        // value copies it too, and throws.
        Fragile(const Fragile&) { throw FormatError("broken on the way"); }
    };
    const Completion<Fragile> outcome;
    auto take = [&]() -> Task<> { co_await outcome; };
    Task<> taking = take();
    // The setter succeeds; the failed copy shows up in the task that takes the value.
    EXPECT_TRUE(outcome.Set(Fragile()));
    FrameLoop::Step(0.1);
    EXPECT_THROW(taking.Result(), FormatError);
}

TEST_F(TaskTest, CancellationIsAnErrorOrQuiet) {
    std::stop_source stop;
    Task<> loud = AsTask(Seconds(9, stop.get_token()));
    Task<bool> quiet = Quietly(Seconds(9, stop.get_token()));
    // One source stops both waits long before their nine seconds. The plain one throws from its
    // result, the quiet one turns the same cancellation into false.
    stop.request_stop();
    FrameLoop::Step(0.1);
    EXPECT_THROW(loud.Result(), CancelledError);
    EXPECT_FALSE(quiet.Result());
}

TEST_F(TaskTest, FirstOfDropsTheOthersAndAllOfThrowsTheFirstError) {
    auto fail = []() -> Task<> {
        co_await Seconds(2);
        throw FormatError("late");
    };
    auto note = [](std::vector<std::string>& log) -> Task<> {
        Note ended{log, "dropped"};
        co_await Seconds(9);
    };
    std::vector<Task<>> race;
    race.push_back(note(log));
    race.push_back(AsTask(Seconds(1)));
    Task<size_t> first = FirstOf(std::move(race));
    Task<> all = AllOf(fail(), Seconds(3));
    // The one-second wait wins with index 1, counted from zero, and the other racer is destroyed.
    // The error comes at two seconds, but AllOf is not done until its three-second wait has ended
    // too.
    FrameLoop::StepFor(2.5);
    EXPECT_EQ(first.Result(), 1u);
    EXPECT_EQ(log, std::vector<std::string>{"dropped"});
    EXPECT_FALSE(all.IsDone());
    FrameLoop::StepFor(1);
    EXPECT_THROW(all.Result(), FormatError);
}

TEST_F(TaskTest, ErrorsThatNobodyAwaitsAreReportedOnce) {
    std::vector<std::string> reports;
    ErrorSink old = SetErrorSink([&](const std::exception_ptr& error, std::string_view) {
        reports.push_back(ErrorInfo(error).Type + " " + ErrorInfo(error).Message);
    });
    // Throws either inside the call that starts it, before any wait, or from a frame pass. Both
    // ways must reach the sink.
    auto fail = [](bool atOnce) -> Task<> {
        if (!atOnce) co_await NextFrame();
        throw InvalidOperationError(atOnce ? "now" : "later");
    };
    TaskScope scope;
    scope.Run(fail(true));
    scope.Run(fail(false));
    FrameLoop::Step(0.1);
    // The sink refers to the local list of reports, so the old one has to be back before the test
    // ends.
    SetErrorSink(old);
    EXPECT_EQ(reports,
              (std::vector<std::string>{"InvalidOperationError now", "InvalidOperationError later"}));
}

TEST_F(TaskTest, PoolWorkResumesItsCallerOnTheMainThread) {
    const auto main = std::this_thread::get_id();
    auto work = [&]() -> Task<> {
        auto worker = co_await OnPool([] { return std::this_thread::get_id(); });
        EXPECT_NE(worker, main);
        EXPECT_EQ(std::this_thread::get_id(), main);
    };
    // The pool works in real time, which the stepped clock does not govern, so the loop is stepped
    // until the task is done and not a fixed number of times.
    Task<> task = work();
    while (!task.IsDone()) FrameLoop::Step(0.01);
}

} // namespace
