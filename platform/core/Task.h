#pragma once
#include "platform/core/Exception.h"

#include <coroutine>
#include <optional>
#include <utility>
#include <vector>

namespace Tallow {

class TaskFrame;
class TaskLink;

/// Told when a task it watches has ended, in place of a task that awaits it.
class ITaskWatcher {
public:
    virtual void OnEnded(TaskFrame& frame) = 0;

protected:
    ~ITaskWatcher() = default;
};

/// What every task's coroutine holds besides its result: who waits for it, and how it ended.
class TaskFrame {
public:
    /// Reports an error that nobody has seen.
    ~TaskFrame();

    /// Resumes the task, and after it those that wait for its end. Main thread only.
    void Resume();

    std::coroutine_handle<> Self;
    TaskFrame* Parent = nullptr;
    ITaskWatcher* Watcher = nullptr;
    TaskLink* Link = nullptr;
    std::exception_ptr Error;
    bool IsErrorSeen = false;

    /// Destroys the coroutine, or, when it is running right now, as soon as it stops.
    static void Destroy(TaskFrame* frame);
    /// Lets the frame's parent go on once the running task has returned to the loop.
    void ResumeParent();

    struct End {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> self) noexcept {
            TaskFrame& frame = self.promise();
            if (frame.Watcher)
                frame.Watcher->OnEnded(frame);
            else if (frame.Parent)
                frame.ResumeParent();
        }
        void await_resume() noexcept {}
    };
    std::suspend_never initial_suspend() noexcept { return {}; }
    End final_suspend() noexcept { return {}; }
    void unhandled_exception() { Error = std::current_exception(); }
};

/// Ties a task to the one that awaits it, until either of them is gone.
class TaskLink {
public:
    TaskLink() = default;
    TaskLink(const TaskLink&) = delete;
    ~TaskLink() { Untie(); }

    void Tie(TaskFrame& awaited, TaskFrame& parent);
    void Untie();

private:
    TaskFrame* _awaited = nullptr;
};

namespace Detail {
template <class T>
struct TaskPromise;
} // namespace Detail

/// A coroutine on the main thread. It starts at once and runs to its first wait. Its handle owns it: dropped
/// before its end, the task is destroyed with all that it awaits, and the destructors of its locals run.
/// One caller may await it; an error that nobody awaited is reported.
template <class T = void>
class [[nodiscard("await the task, or run it in a TaskScope")]] Task {
public:
    using promise_type = Detail::TaskPromise<T>;

    Task() = default;
    explicit Task(promise_type* promise) : _promise(promise) {}
    Task(Task&& other) noexcept : _promise(std::exchange(other._promise, nullptr)) {}
    Task& operator=(Task&& other) noexcept {
        if (this != &other) {
            Drop();
            _promise = std::exchange(other._promise, nullptr);
        }
        return *this;
    }
    ~Task() { Drop(); }

    bool IsDone() const { return !_promise || _promise->Self.done(); }
    explicit operator bool() const { return _promise != nullptr; }
    TaskFrame* Frame() const { return _promise; }
    TaskFrame* Release() { return std::exchange(_promise, nullptr); }

    /// The result of a task that has ended; throws its error.
    T Result() {
        if (!_promise) throw InvalidOperationError("There is no task");
        if (!_promise->Self.done()) throw InvalidOperationError("The task has not ended");
        _promise->IsErrorSeen = true;
        if (_promise->Error) std::rethrow_exception(_promise->Error);
        if constexpr (!std::is_void_v<T>) return std::move(*_promise->Value);
    }

    auto operator co_await() { return Awaiter{*this}; }

private:
    struct Awaiter {
        Task& task;
        TaskLink link{};
        bool await_ready() const noexcept { return task.IsDone(); }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> caller) noexcept {
            link.Tie(*task._promise, caller.promise());
        }
        T await_resume() { return task.Result(); }
    };
    void Drop() {
        if (auto* promise = std::exchange(_promise, nullptr)) TaskFrame::Destroy(promise);
    }
    promise_type* _promise = nullptr;
};

namespace Detail {

template <class T>
struct TaskPromise : TaskFrame {
    std::optional<T> Value;
    Task<T> get_return_object() {
        Self = std::coroutine_handle<TaskPromise>::from_promise(*this);
        return Task<T>(this);
    }
    template <class U>
    void return_value(U&& value) {
        Value.emplace(std::forward<U>(value));
    }
};

template <>
struct TaskPromise<void> : TaskFrame {
    Task<void> get_return_object() {
        Self = std::coroutine_handle<TaskPromise>::from_promise(*this);
        return Task<void>(this);
    }
    void return_void() {}
};

} // namespace Detail

/// Holds the tasks that nobody awaits, and ends them with its owner.
class TaskScope : ITaskWatcher {
public:
    TaskScope() = default;
    TaskScope(const TaskScope&) = delete;
    ~TaskScope() { Clear(); }

    void Run(Task<> task);
    /// Ends one of its tasks; one that it doesn't hold is ignored.
    void End(const TaskFrame* frame);
    /// Ends all tasks, the newest first.
    void Clear();
    /// The same; and whatever is run from now on ends at its first wait.
    void Close();
    bool IsEmpty() const { return _tasks.empty(); }

private:
    void OnEnded(TaskFrame& frame) override { End(&frame); }
    std::vector<Task<>> _tasks;
    bool _isClosed = false;
};

/// For work that must outlive its starter: scene changes, saving, synchronisation, purchases.
TaskScope& AppScope();

} // namespace Tallow
