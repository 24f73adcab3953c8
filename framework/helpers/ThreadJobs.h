#pragma once
#include "platform/core/Task.h"
#include <atomic>
#include <functional>
#include <memory>

namespace Tallow {

/// One piece of work away from the main thread, such as the writing of a file. A running job keeps itself
/// alive, and the game waits for it at its end. An error is reported.
class BaseThreadJob : public std::enable_shared_from_this<BaseThreadJob> {
public:
    virtual ~BaseThreadJob() = default;

    void Start();
    /// Asks the work to give up; it does so where it looks at `IsAborted`.
    void Abort() { _isAborted = true; }
    bool IsDone() const { return _isDone; }
    /// True once the work is over; then `OnFinished` has been called, unless it failed.
    bool Update();
    /// Blocks until the work is over; for another thread, or the end of the game.
    void Join() const { _isDone.wait(false); }
    /// Asks once a frame until the work is over.
    Task<> WaitFor();

protected:
    bool IsAborted() const { return _isAborted; }
    /// The work, on a thread of its own.
    virtual void ThreadFunction() = 0;
    /// On the main thread, for who asks with `Update` or `WaitFor`.
    virtual void OnFinished() {}

private:
    std::atomic<bool> _isDone = false, _hasFailed = false, _isAborted = false;
};

/// A job whose work is a given action.
class ThreadActionJob : public BaseThreadJob {
public:
    void SetUp(std::function<void()> value) { action = std::move(value); }

protected:
    void ThreadFunction() override { action(); }

private:
    std::function<void()> action;
};

/// Makes a job with its data; it waits for `Start`.
class ThreadJobFactory {
public:
    template <class Job, class Data>
    std::shared_ptr<Job> Build(Data data) const {
        auto job = std::make_shared<Job>();
        job->SetData(std::move(data));
        return job;
    }
};

} // namespace Tallow
