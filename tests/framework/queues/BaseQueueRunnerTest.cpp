/*
 * Tests queues of steps by the trace they leave. A Step appends its name and what happens to it to
 * the shared string told, the queues add a word at their end, and each test compares the trace, so
 * that wrong order, repetition and omission all show. A queue starts a step with a callback and
 * moves on when that is called; the kind of a Step decides when this happens or how it fails.
 * Tests finish steps by calling done themselves, or let time pass in the frame loop.
 */
#include "framework/queues/BaseQueueRunner.h"
#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Waits.h"
#include "tests/framework/LogLines.h"
#include <gmock/gmock.h>

using namespace Tallow;
using enum SortableQueueLayers;
using testing::HasSubstr;

namespace {

std::string told;

struct Step : IQueueExecutable {
    // Waits leaves the callback to the test. StartsOver differs only when it is continued after a
    // pause, and FailsAtItsEnd only in OnExecuted; the others act within Execute or through a task
    // started there.
    enum Kind { Waits, IsDoneAtOnce, Throws, FailsLater, StartsOver, FailsAtItsEnd, TakesASecond };
    Step(std::string name, Kind kind = Waits, SortableQueueLayers layer = Default)
        : name(std::move(name)), kind(kind), layer(layer) {}

    SortableQueueLayers SortingLayer() const override { return layer; }
    void Execute(QueueCallback callback) override {
        Tell("run");
        // Kept before the kinds are told apart, because IsDoneAtOnce calls it on the next line,
        // while the queue is still inside Execute.
        done = callback;
        if (kind == IsDoneAtOnce) done();
        if (kind == Throws) throw Exception("broken");
        if (kind == TakesASecond) tasks.Run(CompleteAfter(AsTask(Seconds(1)), callback));
        // CompleteAfter passes the task's failure on to the callback, and so the queue logs an
        // exception that comes a frame later just like one thrown at once.
        if (kind == FailsLater) tasks.Run(CompleteAfter(Fail(), callback));
    }
    void OnPause() override { Tell("pause"); }
    // True tells the queue that the step has started over and will finish with the new callback;
    // false, that it goes on and keeps the one from Execute.
    bool OnContinue(QueueCallback callback) override {
        Tell("continue");
        if (kind == StartsOver) {
            // The new callback becomes done and the old one first. Calling the old one must not
            // move the queue on.
            first = std::exchange(done, callback);
            first(); // the old work gives up
        }
        return kind == StartsOver;
    }
    void OnExecuted() override {
        Tell("executed");
        if (kind == FailsAtItsEnd) throw Exception("broken at the end");
    }
    void OnStop() override { Tell("stop"); }

    static Task<> Fail() {
        co_await NextFrame();
        throw Exception("broken later");
    }
    void Tell(const char* what) { told += name + "-" + what + " "; }
    std::string name;
    Kind kind;
    SortableQueueLayers layer;
    QueueCallback done, first;
    TaskScope tasks;
};

struct BaseQueueRunnerTest : testing::Test {
    BaseQueueRunnerTest() {
        Clock::UseSteps();
        // The trace is shared by the whole program and would otherwise begin with what the
        // previous test left.
        told.clear();
    }
    template <class Runner = BaseQueueRunner>
    auto Build(std::vector<std::shared_ptr<Step>> steps) {
        return QueueRunnersFactory().Build<Runner>({steps.begin(), steps.end()}, [] { told += "end "; });
    }
    static auto Make(std::string name, Step::Kind kind = Step::Waits, SortableQueueLayers layer = Default) {
        return std::make_shared<Step>(name, kind, layer);
    }
};

} // namespace

TEST_F(BaseQueueRunnerTest, RunsStepsInOrderAndSkipsThoseThatFail) {
    auto a = Make("a"), b = Make("b", Step::Throws), c = Make("c", Step::FailsLater),
         d = Make("d", Step::IsDoneAtOnce);
    auto queue = Build({a, b, c, d});
    queue->Run();
    // Running a queue that already runs changes nothing: a is started once.
    queue->Run();
    EXPECT_EQ(told, "a-run ");
    LogLines::Take();
    a->done();
    a->done(); // only logged
    // One frame is enough for c to fail. Failed steps are logged and still get OnExecuted, and the
    // queue goes on to d.
    FrameLoop::Step(0.1);
    EXPECT_EQ(told, "a-run a-executed b-run b-executed c-run c-executed d-run d-executed end ");
    std::string log;
    for (const auto& line : LogLines::Take()) log += line;
    EXPECT_THAT(log, HasSubstr("ERROR|BaseQueueRunner|-|Error running queue. --> Exception: broken\n"));
    EXPECT_THAT(log, HasSubstr("ERROR|BaseQueueRunner|-|Error running queue. --> Exception: broken later\n"));
    EXPECT_FALSE(queue->Running());
}

TEST_F(BaseQueueRunnerTest, AStepThatGoesOnAfterAPauseKeepsItsCallback) {
    auto a = Make("a"), b = Make("b"), c = Make("c");
    auto queue = Build({a, b, c});
    // Before the first Run there is nothing to continue, and no step starts.
    queue->Continue();
    queue->Run();
    queue->Pause();
    a->done(); // came during the pause: acts on continue
    EXPECT_EQ(told, "a-run a-pause ");
    queue->Continue();
    queue->Pause();
    queue->Continue();
    b->done();
    EXPECT_EQ(told, "a-run a-pause a-continue a-executed b-run b-pause b-continue b-executed c-run ");
}

TEST_F(BaseQueueRunnerTest, AStepThatStartsOverIsDoneWithItsNewCallback) {
    auto a = Make("a", Step::StartsOver), b = Make("b");
    auto queue = Build({a, b});
    queue->Run();
    queue->Pause();
    queue->Continue();
    queue->Pause();
    // Comes during the pause from a callback that the next Continue replaces, so this completion
    // is void. The same callback, now in first, has no effect later either; only the newest one
    // leads on to b, and calling it twice starts b once.
    a->done();
    queue->Continue();
    a->first();
    EXPECT_EQ(told, "a-run a-pause a-continue a-pause a-continue ");
    a->done();
    a->done();
    EXPECT_EQ(told, "a-run a-pause a-continue a-pause a-continue b-run ");
}

TEST_F(BaseQueueRunnerTest, AStoppedQueueStartsAnew) {
    auto a = Make("a", Step::IsDoneAtOnce), b = Make("b");
    auto queue = Build({a, b});
    queue->Run();
    told.clear();
    queue->Stop();
    // The callback of a stopped step is dead. The next Run begins with a again, although a had
    // already finished.
    b->done();
    EXPECT_EQ(told, "b-stop ");
    queue->Run();
    EXPECT_EQ(told, "b-stop a-run a-executed b-run ");
}

TEST_F(BaseQueueRunnerTest, QueuesNestAndPauseTogether) {
    auto a = Make("a"), b = Make("b");
    auto inner = Build({a});
    // A queue is itself something a queue can execute. When the inner one finishes, it first
    // reports to the outer queue, which starts b, and only then calls its own end: hence "b-run
    // end".
    auto outer = QueueRunnersFactory().Build({inner, b});
    outer->Run();
    outer->Pause();
    EXPECT_FALSE(inner->Running());
    outer->Continue();
    a->done();
    EXPECT_EQ(told, "a-run a-pause a-continue a-executed b-run end ");
}

TEST_F(BaseQueueRunnerTest, NothingThatAStepDoesLeavesTheQueueStanding) {
    auto a = Make("a", Step::FailsAtItsEnd), b = Make("b"), c = Make("c");
    auto inner = Build({b});
    auto outer = QueueRunnersFactory().Build({a, inner, c});
    outer->Run();
    // An exception from OnExecuted reaches whoever called done, but the queue has moved on all the
    // same: b is already running.
    EXPECT_THROW(a->done(), Exception);
    outer->Pause();
    // The inner queue finishes while the outer one is paused. The outer queue notes this and
    // starts c only when it is continued.
    inner->Continue(); // on its own, to its end
    b->done();
    outer->Continue();
    EXPECT_EQ(told, "a-run a-executed b-run b-pause b-continue b-executed end c-run ");
}

TEST_F(BaseQueueRunnerTest, ASortedQueueInsideAnotherPausesFailsAndFinishesInTime) {
    auto inner = Build<BaseSortableQueueRunner>(
        {Make("day", Step::TakesASecond, NewDay), Make("last", Step::TakesASecond, OnEnd)});
    auto outer =
        QueueRunnersFactory().Build({inner, Make("after", Step::IsDoneAtOnce)}, [] { told += "all "; });
    // Returns only what was told in this stretch of time and empties the trace for the next one.
    auto after = [](double seconds) {
        FrameLoop::StepFor(seconds);
        return std::exchange(told, {});
    };
    outer->Run();
    // Both are inserted at 0 while "day" is running, and their layers decide the place: "bad" and
    // then "offer" run between "day" and "last".
    inner->Insert(0, Make("offer", Step::TakesASecond, ActivateStartBundle));
    inner->Insert(0, Make("bad", Step::FailsLater));
    EXPECT_EQ(after(0.5), "day-run ");
    outer->Pause();
    // The second that "day" takes runs out during the pause, but its end counts only on continue.
    // Then "bad" fails a frame later, and "offer" starts its own second.
    EXPECT_EQ(after(5), "day-pause ");
    outer->Continue();
    EXPECT_EQ(after(0.5), "day-continue day-executed bad-run bad-executed offer-run ");
    EXPECT_EQ(after(1), "offer-executed last-run ");
    EXPECT_EQ(after(1), "last-executed after-run after-executed all end ");
}

TEST_F(BaseQueueRunnerTest, AQueueMayBeDroppedAtItsEnd) {
    std::shared_ptr<BaseQueueRunner> queue;
    // The callback drops the test's only pointer to the queue while the queue is still calling it,
    // so the queue has to live through its own end.
    queue = QueueRunnersFactory().Build({Make("a", Step::TakesASecond)}, [&] { queue.reset(); });
    queue->Run();
    EXPECT_TRUE(FrameLoop::StepUntil([&] { return !queue; }));
}

TEST_F(BaseQueueRunnerTest, AnEmptyQueueEndsAtOnce) {
    auto queue = Build({});
    // An empty queue also reports to its caller, and before its own end callback.
    queue->Execute(QueueCallback([](auto) { told += "done "; }));
    EXPECT_EQ(told, "done end ");
}

TEST_F(BaseQueueRunnerTest, APlainQueueTakesStepsWhereItIsTold) {
    auto a = Make("a"), b = Make("b");
    auto queue = Build({a, b});
    queue->Run();
    // Traced with a running at index 0: -1 appends, giving a, b, last. An insertion at 0 lands
    // before a, where "late" is never run, and shifts a to index 1. Index 2 is then the place
    // right after a, so "next" runs before b.
    queue->Insert(-1, Make("last", Step::IsDoneAtOnce));
    queue->Insert(0, Make("late"));
    queue->Insert(2, Make("next", Step::IsDoneAtOnce));
    a->done();
    b->done();
    EXPECT_EQ(told, "a-run a-executed next-run next-executed b-run b-executed last-run last-executed end ");
}

TEST_F(BaseQueueRunnerTest, ASortedQueuePlacesStepsByLayer) {
    struct Case {
        std::vector<SortableQueueLayers> queue;
        SortableQueueLayers layer;
        // The index that is asked for, and the number of old steps that must run before the new
        // one. The layer limits the index: in NewDay, Default, Default, OnEnd a Default step asked
        // for at 0 lands at 1, and one asked for at the far end lands at 3, before OnEnd. With no
        // step of its layer, as in the last case, NewDay goes in front of Default.
        int index, place;
    };
    constexpr int last = std::numeric_limits<int>::max();
    for (const Case& c : std::vector<Case>{{{}, Default, 3, 0},
                                           {{NewDay, Default, Default, OnEnd}, Default, 0, 1},
                                           {{NewDay, Default, Default, OnEnd}, Default, last, 3},
                                           {{Default, OnEnd, Default}, Default, last, 3},
                                           {{Default, NewDay, NewDay, OnEnd}, NewDay, 0, 1},
                                           {{Default, Default, OnEnd}, NewDay, 0, 0}}) {
        std::vector<std::shared_ptr<Step>> steps;
        for (auto layer : c.queue) steps.push_back(Make("x", Step::IsDoneAtOnce, layer));
        auto queue = Build<BaseSortableQueueRunner>(steps);
        queue->Insert(c.index, Make("new", Step::IsDoneAtOnce, c.layer));
        told.clear();
        queue->Run();
        std::string expected = "new-run";
        // For place 2 this gives "x-run x-executed" twice and then "new-run". What follows is not
        // compared.
        for (int i = 0; i < c.place; ++i) expected = "x-run x-executed " + expected;
        EXPECT_TRUE(told.starts_with(expected)) << told << c.place;
    }
}

TEST_F(BaseQueueRunnerTest, ASortedQueueDoesNotRunWhatComesTooLate) {
    auto a = Make("a", Step::IsDoneAtOnce), b = Make("b"), c = Make("c", Step::IsDoneAtOnce, OnEnd);
    auto queue = Build<BaseSortableQueueRunner>({a, b, c});
    queue->Run();
    LogLines::Take();
    // NewDay belongs at 0, but a is done and b is running at index 1, so the step is refused with
    // a warning.
    queue->Insert(0, Make("late", Step::Waits, NewDay));
    EXPECT_EQ(LogLines::Take()[1], "WARN |BaseSortableQueueRunner|-|insertIndex <= currentIndex. index: 0, "
                                   "currentIndex: 1, queue.Count: 3, executable: Step");
    // Index 1 is where b is running now, which is too late as well: the trace ends without this
    // step.
    queue->Insert(1, Make("in its place"));
    b->done();
    EXPECT_EQ(told, "a-run a-executed b-run b-executed c-run c-executed end ");
}

TEST_F(BaseQueueRunnerTest, AStepThatComesAfterTheEndRunsWhenTheQueueIsContinued) {
    auto runner = Build({Make("a", Step::IsDoneAtOnce)});
    runner->Run();
    told.clear();
    // A finished queue stands behind its last step. Continue runs only what was added since,
    // without repeating a, and tells the end a second time.
    runner->Insert(-1, Make("b", Step::IsDoneAtOnce));
    runner->Continue();
    EXPECT_EQ(told, "b-run b-executed end ");
    EXPECT_FALSE(runner->Running());
}
