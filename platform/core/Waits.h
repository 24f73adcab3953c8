#pragma once
#include "platform/core/Task.h"

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <stop_token>

namespace Tallow {

/// A place in a list from which an object takes itself out when it ends.
class WaitLink {
public:
    WaitLink() = default;
    WaitLink(const WaitLink&) = delete;
    ~WaitLink() { Unlink(); }
    void Unlink();
    bool IsLinked() const { return _next != this; }

protected:
    friend class WaitList;
    void LinkBefore(WaitLink& other);

    WaitLink* _previous = this;
    WaitLink* _next = this;
};

/// What a waiting task leaves behind to be asked, once a pass, whether it may go on.
class Waiter : public WaitLink {
public:
    virtual bool IsOver() = 0;
    TaskFrame* Frame = nullptr;

protected:
    ~Waiter() = default;
};

/// Tasks that wait for one point of the frame, in the order in which they came.
class WaitList {
public:
    void Add(Waiter& waiter);
    /// Resumes each task whose wait is over; those that come to wait during the pass are left for the next
    /// one.
    void Pass();

private:
    WaitLink _head;
};

/// The points of a frame at which tasks go on.
enum class WaitPoint { Continuations, LateUpdates, EndOfFrame };
WaitList& WaitersAt(WaitPoint point);

/// A wait that is asked once a frame. With a stop token it ends early, as `CancelledError`.
class [[nodiscard("co_await it")]] Wait {
public:
    Wait(WaitPoint point, std::function<bool()> isOver, std::stop_token token)
        : _point(point), _isOver(std::move(isOver)), _token(std::move(token)) {}

    class Awaiter;
    Awaiter operator co_await() &&;

private:
    WaitPoint _point;
    std::function<bool()> _isOver;
    std::stop_token _token;
};

class Wait::Awaiter final : Waiter {
public:
    explicit Awaiter(Wait&& wait) : _wait(std::move(wait)) {}
    bool await_ready() const noexcept { return _wait._token.stop_requested(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> caller) {
        Frame = &caller.promise();
        WaitersAt(_wait._point).Add(*this);
    }
    void await_resume() {
        if (_error) std::rethrow_exception(_error);
        if (_wait._token.stop_requested()) throw CancelledError();
    }

private:
    bool IsOver() override;
    Wait _wait;
    std::exception_ptr _error;
};

inline Wait::Awaiter Wait::operator co_await() && { return Awaiter(std::move(*this)); }

/// The Continuations of the next frame, from wherever in this one it is asked for.
Wait NextFrame(std::stop_token token = {});
/// After the components' late updates, of this frame if they are still to come.
Wait NextLateUpdate(std::stop_token token = {});
/// After this frame's drawing.
Wait EndOfFrame(std::stop_token token = {});
/// Game time; follows the time scale.
Wait Seconds(double seconds, std::stop_token token = {});
/// Real time, whatever the time scale.
Wait RealMilliseconds(double milliseconds, std::stop_token token = {});
/// Asked in each Continuations from now on. Its error is thrown to the awaiter.
Wait Until(std::function<bool()> predicate, std::stop_token token = {});

/// Runs a function in the next frame's Continuations, or in this frame's if they are still to come. Any
/// thread.
void PostToMain(std::function<void()> function);
/// Runs what was posted, including what that posts in turn.
void RunPosted();

namespace Detail {

/// The outcome of a `Completion` and those who wait for it.
class CompletionState : public std::enable_shared_from_this<CompletionState> {
public:
    ~CompletionState() {
        if (Error && !IsErrorSeen) ReportError(Error, "An outcome that nobody awaited");
    }
    bool IsSet() const { return _isSet.load(std::memory_order_acquire); }
    /// Takes the outcome if it is the first; `store` runs before anyone can see it.
    bool Set(const std::function<void()>& store);
    void Add(Waiter& waiter) { _waiters.Add(waiter); }
    std::exception_ptr Error;
    bool IsErrorSeen = false;

private:
    std::mutex _lock;
    std::atomic<bool> _isSet{false};
    bool _isTaken = false;
    WaitList _waiters;
};

class CompletionWaiter : Waiter {
public:
    explicit CompletionWaiter(std::shared_ptr<CompletionState> state) : State(std::move(state)) {}
    bool await_ready() const noexcept { return State->IsSet(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> caller) {
        Frame = &caller.promise();
        State->Add(*this);
    }

protected:
    bool IsOver() override { return true; }
    std::shared_ptr<CompletionState> State;
};

template <class T>
struct CompletionValue : CompletionState {
    std::optional<T> Value;
};
template <>
struct CompletionValue<void> : CompletionState {};

} // namespace Detail

/// An outcome that someone will set: a value, an error or a cancellation. The first one counts; any thread
/// may set it. Any number of tasks may wait; they go on in Continuations, never inside the setter's call.
/// Copies share the outcome. An error that nobody awaited is reported.
template <class T = void>
class Completion {
public:
    /// With the value, unless T is void.
    template <class... Value>
    bool Set(Value&&... value) const {
        static_assert(sizeof...(Value) == (std::is_void_v<T> ? 0 : 1));
        return _state->Set([&] { (_state->Value.emplace(std::forward<Value>(value)), ...); });
    }
    bool Fail(std::exception_ptr error) const {
        return _state->Set([&] { _state->Error = std::move(error); });
    }
    bool Cancel() const { return Fail(std::make_exception_ptr(CancelledError())); }
    bool IsSet() const { return _state->IsSet(); }

    /// `co_await completion`: the value, a copy for each who waits.
    auto operator co_await() const {
        struct Awaiter : Detail::CompletionWaiter {
            using CompletionWaiter::CompletionWaiter;
            T await_resume() {
                State->IsErrorSeen = true;
                if (State->Error) std::rethrow_exception(State->Error);
                if constexpr (!std::is_void_v<T>)
                    return *static_cast<Detail::CompletionValue<T>&>(*State).Value;
            }
        };
        return Awaiter(_state);
    }

private:
    std::shared_ptr<Detail::CompletionValue<T>> _state = std::make_shared<Detail::CompletionValue<T>>();
};

/// Turns anything that can be awaited into a task of its own.
template <class Awaitable>
Task<> AsTask(Awaitable awaitable) {
    co_await std::move(awaitable);
}

/// Awaits one task, and ends quietly when that is cancelled: false then.
template <class Awaitable>
Task<bool> Quietly(Awaitable awaitable) {
    try {
        co_await std::move(awaitable);
        co_return true;
    } catch (const CancelledError&) {
        co_return false;
    }
}

/// Waits until one of the tasks has ended and gives its place; the others are dropped with the wait.
Task<size_t> FirstOf(std::vector<Task<>> tasks);
/// Waits until all have ended, then throws the first error among them.
Task<> AllOf(std::vector<Task<>> tasks);

namespace Detail {
template <class... Awaitables>
std::vector<Task<>> AsTasks(Awaitables... awaitables) {
    std::vector<Task<>> tasks;
    (tasks.push_back(AsTask(std::move(awaitables))), ...);
    return tasks;
}
} // namespace Detail

template <class First, class Second, class... More>
Task<size_t> FirstOf(First first, Second second, More... more) {
    return FirstOf(Detail::AsTasks(std::move(first), std::move(second), std::move(more)...));
}
template <class First, class Second, class... More>
Task<> AllOf(First first, Second second, More... more) {
    return AllOf(Detail::AsTasks(std::move(first), std::move(second), std::move(more)...));
}

/// Queues work for the worker threads. At exit the process waits for what is running.
void RunOnPool(std::function<void()> work);

/// Runs a function on a worker thread and gives its result to the main thread. The function owns its
/// arguments: it runs to its end even when the task is dropped.
template <class Function>
auto OnPool(Function function) -> Task<std::invoke_result_t<Function&>> {
    using Result = std::invoke_result_t<Function&>;
    Completion<Result> completion;
    RunOnPool([completion, function = std::make_shared<Function>(std::move(function))]() mutable {
        try {
            if constexpr (std::is_void_v<Result>) {
                (*function)();
                function.reset(); // its arguments end before anyone goes on
                completion.Set();
            } else {
                Result result = (*function)();
                function.reset();
                completion.Set(std::move(result));
            }
        } catch (...) {
            completion.Fail(std::current_exception());
        }
    });
    co_return co_await completion;
}

} // namespace Tallow
