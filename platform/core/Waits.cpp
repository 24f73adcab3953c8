/*
 * Decides when suspended tasks go on, and carries work between the main thread and the workers. A
 * Wait puts its awaiter into the WaitList of a point in the frame, and Pass asks the waiters there
 * and resumes those that are over. Work for other threads goes through the Pool, and its outcome
 * comes back through CompletionState::Set, which posts a pass over its own waiters for RunPosted
 * to run. FirstOf and AllOf watch their tasks directly instead, and wake their caller when enough
 * have ended.
 */
#include "platform/core/Waits.h"

#include "platform/core/Clock.h"

#include <condition_variable>
#include <deque>
#include <thread>

namespace Tallow {
namespace {

/// The worker threads; made at first use, joined at exit.
class Pool {
public:
    Pool() {
        // std::thread::hardware_concurrency may give 0 when the number is unknown.
        unsigned count = std::max(2u, std::thread::hardware_concurrency());
        for (unsigned i = 0; i < count; ++i) _threads.emplace_back([this] { Work(); });
    }
    ~Pool() {
        {
            // The flag changes under the lock, so a worker that has just checked it and is about
            // to sleep can't miss the wake.
            std::lock_guard lock(_lock);
            _isEnding = true;
        }
        _wake.notify_all();
        for (std::thread& thread : _threads) thread.join();
    }
    void Add(std::function<void()> work) {
        {
            std::lock_guard lock(_lock);
            _queue.push_back(std::move(work));
        }
        _wake.notify_one();
    }

private:
    void Work() {
        for (;;) {
            // Made anew in each round, so that what the work captured is gone before the worker
            // sleeps again.
            std::function<void()> work;
            {
                std::unique_lock lock(_lock);
                _wake.wait(lock, [this] { return _isEnding || !_queue.empty(); });
                // Leaves only when the queue is empty: work that is still queued at exit is done
                // first.
                if (_queue.empty()) return;
                work = std::move(_queue.front());
                _queue.pop_front();
            }
            // Runs without the lock, so other workers can take work meanwhile and this one may add
            // some.
            Guarded("Pool work", work);
        }
    }
    std::mutex _lock;
    std::condition_variable _wake;
    std::deque<std::function<void()>> _queue;
    std::vector<std::thread> _threads;
    bool _isEnding = false;
};

struct Posts {
    std::mutex lock;
    std::deque<std::function<void()>> queue;
};
Posts& GetPosts() {
    static Posts& posts = *new Posts; // work on the pool may end after everything else
    return posts;
}

/// Counts the ended tasks of `FirstOf` and `AllOf` for the task that awaits them.
class TasksEnded : ITaskWatcher {
public:
    TasksEnded(std::vector<Task<>>& tasks, size_t needed) : _tasks(tasks), _needed(needed) {}

    // Tasks that ended before the watch began will not report, so they are counted here. With none
    // needed, as for AllOf of an empty list, there is no wait at all.
    bool await_ready() {
        for (size_t i = 0; i < _tasks.size(); ++i)
            if (_tasks[i].IsDone()) Count(i);
        return _ended >= _needed;
    }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> caller) {
        for (Task<>& task : _tasks) {
            if (task.IsDone()) continue;
            // The watcher is told in place of the parent, but the parent is still needed:
            // ResumeParent resumes it, and a running task is traced through it to those that wait.
            task.Frame()->Parent = &caller.promise();
            task.Frame()->Watcher = this;
        }
    }
    size_t await_resume() const { return _first; }

private:
    void Count(size_t place) {
        if (_ended++ == 0) _first = place;
    }
    void OnEnded(TaskFrame& frame) override {
        // Once enough have ended, a later end must not resume the parent a second time.
        if (_ended >= _needed) return;
        size_t place = 0;
        while (_tasks[place].Frame() != &frame) ++place;
        Count(place);
        // This just marks the parent as next. It goes on after the ended task has suspended, and
        // may then destroy it.
        if (_ended >= _needed) frame.ResumeParent();
    }
    std::vector<Task<>>& _tasks;
    size_t _needed, _ended = 0, _first = 0;
};

} // namespace

// The links form a ring and one that stands alone points to itself, so there is no null to check
// and unlinking twice does no harm.
void WaitLink::Unlink() {
    _previous->_next = _next;
    _next->_previous = _previous;
    _previous = _next = this;
}

// Leaves its old list first, so one call moves it. Before the head of a ring means at its end.
void WaitLink::LinkBefore(WaitLink& other) {
    Unlink();
    _previous = other._previous;
    _next = &other;
    _previous->_next = _next->_previous = this;
}

void WaitList::Add(Waiter& waiter) { waiter.LinkBefore(_head); }

void WaitList::Pass() {
    // The waiters of this pass move to a list of their own: what is added meanwhile stays in `_head`.
    WaitLink pending, kept;
    // Takes the head's place in the ring: head, A, B becomes pending, A, B, and the head is left
    // empty.
    pending.LinkBefore(_head);
    _head.Unlink();
    // Takes the first anew each time, because a resumed task may destroy others, whose waiters
    // then unlink themselves.
    while (pending.IsLinked()) {
        auto& waiter = static_cast<Waiter&>(*pending._next);
        const bool isOver = waiter.IsOver();
        if (pending._next != &waiter) continue; // the question has ended its own task
        if (isOver) {
            // Unlinked before the task goes on, since the waiter is part of the awaiting coroutine
            // and may be gone when Resume returns.
            waiter.Unlink();
            waiter.Frame->Resume();
        } else {
            // Kept waiters return from the last to the first, each to the front: A and B before a
            // newcomer C give A, B, C again.
            waiter.LinkBefore(kept);
        }
    }
    while (kept.IsLinked()) kept._previous->LinkBefore(*_head._next); // they came before the newcomers
}

WaitList& WaitersAt(WaitPoint point) {
    // One list for each WaitPoint, in the order of the enum; a new point needs a larger array.
    static WaitList lists[3];
    return lists[size_t(point)];
}

bool Wait::Awaiter::IsOver() {
    // A stop ends the wait without asking the predicate. A wait without a predicate is over at the
    // first pass that reaches it.
    if (_wait._token.stop_requested()) return true;
    try {
        return !_wait._isOver || _wait._isOver();
    } catch (...) {
        // Kept for await_resume to throw inside the waiting task, so that the pass can go on with
        // the others.
        _error = std::current_exception();
        return true;
    }
}

Wait NextFrame(std::stop_token token) {
    // The frame is noted when the wait is made, so a Continuations pass still to come in the same
    // frame doesn't end it.
    auto isNext = [frame = Clock::FrameCount()] { return Clock::FrameCount() != frame; };
    return {WaitPoint::Continuations, isNext, std::move(token)};
}
Wait NextLateUpdate(std::stop_token token) { return {WaitPoint::LateUpdates, nullptr, std::move(token)}; }
Wait EndOfFrame(std::stop_token token) { return {WaitPoint::EndOfFrame, nullptr, std::move(token)}; }

Wait Seconds(double seconds, std::stop_token token) {
    double end = Clock::Time() + seconds - 1e-6; // sums of frames round
    return {WaitPoint::Continuations, [end] { return Clock::Time() >= end; }, std::move(token)};
}

Wait RealMilliseconds(double milliseconds, std::stop_token token) {
    double end = Clock::RealTime() + milliseconds / 1000 - 1e-6;
    return {WaitPoint::Continuations, [end] { return Clock::RealTime() >= end; }, std::move(token)};
}

Wait Until(std::function<bool()> predicate, std::stop_token token) {
    return {WaitPoint::Continuations, std::move(predicate), std::move(token)};
}

void PostToMain(std::function<void()> function) {
    Posts& posts = GetPosts();
    std::lock_guard lock(posts.lock);
    posts.queue.push_back(std::move(function));
}

void RunPosted() {
    Posts& posts = GetPosts();
    for (;;) {
        std::function<void()> function;
        {
            std::lock_guard lock(posts.lock);
            if (posts.queue.empty()) return;
            // Taken out one at a time and run without the lock, so a function may post more, which
            // this same loop then runs.
            function = std::move(posts.queue.front());
            posts.queue.pop_front();
        }
        Guarded("A posted call", function);
    }
}

bool Detail::CompletionState::Set(const std::function<void()>& store) {
    {
        std::lock_guard lock(_lock);
        // Decided under the lock, so of several threads that set an outcome just one gets past
        // this line.
        if (_isTaken) return false;
        _isTaken = true;
        try {
            store();
        } catch (...) {
            Error = std::current_exception(); // of a copy: then that is the outcome
        }
        // Pairs with the acquire in IsSet: whoever reads true there also sees the stored outcome.
        _isSet.store(true, std::memory_order_release);
    }
    // The captured pointer keeps the state alive until the pass, even if every Completion is gone
    // by then.
    PostToMain([state = shared_from_this()] { state->_waiters.Pass(); });
    return true;
}

Task<size_t> FirstOf(std::vector<Task<>> tasks) {
    if (tasks.empty()) throw ArgumentError("tasks");
    size_t first = co_await TasksEnded(tasks, 1);
    // Moved out so that clearing the rest spares it. The others are destroyed before Result, which
    // may throw.
    Task<> ended = std::move(tasks[first]);
    tasks.clear();
    ended.Result();
    co_return first;
}

Task<> AllOf(std::vector<Task<>> tasks) {
    co_await TasksEnded(tasks, tasks.size());
    FirstError errors;
    // Each result is asked for even after an error, which marks the errors as seen; otherwise the
    // tasks would report them when destroyed.
    for (Task<>& task : tasks) errors.Try([&] { task.Result(); });
    errors.Throw();
}

void RunOnPool(std::function<void()> work) {
    static Pool pool;
    pool.Add(std::move(work));
}

} // namespace Tallow
