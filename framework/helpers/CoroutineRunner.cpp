/*
 * Runs coroutines on one component that outlives the scenes, so that a scene load can stop them
 * together. The deferred forms wrap an action in a small coroutine that owns it and start that as
 * a routine. A LoadSceneEvent that isn't Loaded yet raises the flag and stops what runs, and one
 * that is Loaded lowers it; RunTask reads the flag in between.
 */
#include "framework/helpers/CoroutineRunner.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Clock.h"

namespace Tallow {

REGISTER_COMPONENT(CoroutineRunner);

namespace {

using Action = std::function<void()>;

Task<> After(Wait wait, Action action) {
    co_await std::move(wait);
    action();
}

Task<> EachFrame(Action action, float time) {
    // The frame's time is added before the call: for 0.1 seconds and frames of 0.04 the action
    // runs three times, at 0.04, 0.08 and 0.12. For a time of 0 it never runs.
    for (float timer = 0; timer < time;) {
        timer += Clock::DeltaTime();
        action();
        co_await NextFrame();
    }
}

Task<> Once(std::function<bool()> condition, Action action) {
    while (!condition()) co_await NextFrame();
    action();
}

} // namespace

void CoroutineRunner::OnCreated() {
    Object().KeepAcrossScenes();
    EventsBus::Subscribe<LoadSceneEvent>(Bind(this, &CoroutineRunner::OnSceneLoading));
}

void CoroutineRunner::OnSceneLoading(const LoadSceneEvent& load) {
    closeAllCoroutines = !load.Loaded;
    if (closeAllCoroutines) StopRoutines();
}

Task<OperationResult<bool>> CoroutineRunner::RunTask(Task<> steps) {
    Routine routine = StartRoutine(std::move(steps));
    // During a scene load, a routine still running after its start isn't awaited: the caller gets
    // false a frame later, and nothing here stops the routine.
    if (closeAllCoroutines && routine.IsRunning()) {
        co_await NextFrame();
        co_return false;
    }
    try {
        co_await routine;
        co_return true;
    } catch (...) {
        ReportError(std::current_exception(), "A routine");
    }
    co_return false;
}

// The result is dropped, so a wait that was cut short looks to the caller like one that ran its
// full time.
Task<> CoroutineRunner::RunTaskDelay(float time) { co_await RunTask(AsTask(Seconds(time))); }

Routine CoroutineRunner::DeferredRun(float delay, Action action) {
    return StartRoutine(After(Seconds(delay), std::move(action)));
}
Routine CoroutineRunner::DoFor(Action action, float time) {
    return StartRoutine(EachFrame(std::move(action), time));
}
Routine CoroutineRunner::RunNextFrame(Action action) {
    return StartRoutine(After(EndOfFrame(), std::move(action)));
}
Routine CoroutineRunner::WaitAndRun(std::function<bool()> conditions, Action action) {
    return StartRoutine(Once(std::move(conditions), std::move(action)));
}

} // namespace Tallow
