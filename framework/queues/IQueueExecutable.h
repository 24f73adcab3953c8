#pragma once
#include "framework/queues/SortableQueueLayers.h"
#include "platform/core/Task.h"
#include <functional>
#include <memory>

namespace Tallow {

/// How a step tells its queue that it has ended, at once or many frames later. The first call counts.
class QueueCallback {
public:
    QueueCallback() = default;
    /// The handler gets the error of a step that failed, none of one that is done.
    explicit QueueCallback(std::function<void(std::exception_ptr)> handler) : _handler(std::move(handler)) {}

    void operator()() const { Fail(nullptr); }
    /// The step failed: this is logged and reported, and the queue goes on.
    void Fail(std::exception_ptr error) const {
        if (_handler) _handler(std::move(error));
    }
    explicit operator bool() const { return _handler != nullptr; }

private:
    std::function<void(std::exception_ptr)> _handler;
};

/// One step of a queue.
class IQueueExecutable {
public:
    virtual ~IQueueExecutable() = default;

    virtual SortableQueueLayers SortingLayer() const { return SortableQueueLayers::ShowDailyBonus; }
    /// Starts the work, which ends with a call of the callback.
    virtual void Execute(QueueCallback callback) = 0;
    virtual void OnPause() {}
    /// The pause is over. A step that starts over with the new callback returns true; for one that merely
    /// goes on, the callback of `Execute` still counts, also when it came during the pause.
    virtual bool OnContinue(QueueCallback callback) { return false; }
    /// The step is done, or was skipped.
    virtual void OnExecuted() {}
    virtual void OnStop() {}
    virtual void OnDispose() {}
};

template <class T>
class IQueueExecutableWithData : public IQueueExecutable {
public:
    virtual void SetData(T data) = 0;
};

/// The work of a step as a task, whose end or failure is the step's:
///
///     _tasks.Run(CompleteAfter(Show(), callback));
Task<> CompleteAfter(Task<> work, QueueCallback callback);

} // namespace Tallow
