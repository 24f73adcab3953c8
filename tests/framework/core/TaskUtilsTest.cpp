/*
 * Checks how tasks made from events or background work end: by a value, by cancellation, by an
 * error or by being dropped. Frames are stepped by hand, because results are looked at after the
 * main loop has run. A pool of reusable objects is tested as well.
 */
#include "framework/core/TaskUtils.h"
#include "framework/core/ObjectPool.h"
#include "platform/core/FrameLoop.h"
#include <gtest/gtest.h>
#include <thread>

using namespace Tallow;

TEST(TaskUtils, FromEventEndsWithTheFirstOfEventAndCancellation) {
    Event<int> source;
    int ended = 0;
    // Makes a task from a pair of functions that attach and detach its handler; ended counts how
    // often it was detached.
    auto wait = [&](std::stop_token token = {}) {
        return TaskUtils::FromEvent<int>([&](auto& handler) { source += handler; },
                                         [&](auto& handler) { source -= handler, ++ended; }, token);
    };
    Task<int> task = wait();
    source.Raise(7);
    // The first event has already detached the handler, so 8 reaches nobody and the result stays
    // 7.
    source.Raise(8);
    EXPECT_TRUE(source.IsEmpty());
    FrameLoop::Step(0.1);
    EXPECT_EQ(task.Result(), 7);

    std::stop_source stop;
    Task<int> cancelled = wait(stop.get_token());
    stop.request_stop();
    FrameLoop::Step(0.1);
    EXPECT_THROW(cancelled.Result(), CancelledError);
    EXPECT_TRUE(source.IsEmpty());

    {
        Task<int> dropped = wait();
    }
    EXPECT_TRUE(source.IsEmpty());
    // One detachment each for the event, the cancellation and the dropped task.
    EXPECT_EQ(ended, 3);
}

TEST(TaskUtils, AnEventIsAwaitedEvenBeyondItsEnd) {
    Event<> rang;
    auto gone = std::make_unique<Event<int>>();
    Task<> wait = TaskUtils::FromEvent(rang);
    Task<int> inVain = TaskUtils::FromEvent(*gone);
    // The event dies while a task still waits for it. That task stays unfinished, and dropping it
    // at the end of the test must not touch the dead event.
    gone.reset();
    rang.Raise();
    FrameLoop::Step(0.1);
    EXPECT_TRUE(wait.IsDone() && rang.IsEmpty());
    EXPECT_FALSE(inVain.IsDone());
}

TEST(TaskUtils, AHandlerKeptByItsSourceMayBeCalledLate) {
    Delegate<void()> kept;
    {
        Task<> task = TaskUtils::FromEvent([&](auto& handler) { kept = handler; }, [](auto&) {});
    }
    // The task is gone by now, but its source still holds the handler, so the handler may not rely
    // on the task.
    kept();
    kept = {};
}

TEST(AsyncOps, AFailureAfterACancellationIsACancelledResult) {
    std::stop_source stop;
    std::atomic<bool> isAllowed = true;
    // Spins until it is allowed to fail, so that a test can request the stop first. The return
    // after the throw gives the lambda its int result.
    auto fail = [&] {
        while (!isAllowed) std::this_thread::yield();
        throw Exception("late");
        return 1;
    };
    auto failed = AsyncOps::TryOnBackgroundThread(fail, stop.get_token());
    while (!failed.IsDone()) FrameLoop::Step(0.01);
    EXPECT_THROW(failed.Result(), Exception);

    isAllowed = false;
    auto cancelled = AsyncOps::TryOnBackgroundThread(fail, stop.get_token());
    stop.request_stop();
    isAllowed = true;
    while (!cancelled.IsDone()) FrameLoop::Step(0.01);
    // The stop came before the failure, so the task itself ends normally and hands out a cancelled
    // result; asking that one for its value throws.
    EXPECT_THROW(cancelled.Result().Result(), InvalidOperationError);

    auto done = AsyncOps::TryOnBackgroundThread([] { return 5; }, {});
    while (!done.IsDone()) FrameLoop::Step(0.01);
    EXPECT_EQ(done.Result().Result(), 5);
}

TEST(ObjectPool, HandsOutTheLongestIdleObject) {
    int made = 0;
    // Two objects, 0 and 1, are made ahead. Once 0 is returned it queues behind 1, so the next
    // takes give 1 and 0, and the empty pool then makes 2.
    ObjectPool<int> pool([&] { return std::make_unique<int>(made++); }, 2);
    auto first = pool.TakeOne();
    EXPECT_EQ(*first, 0);
    pool.Return(std::move(first));
    EXPECT_EQ(*pool.TakeOne(), 1);
    EXPECT_EQ(*pool.TakeOne(), 0);
    EXPECT_EQ(*pool.TakeOne(), 2);
}
