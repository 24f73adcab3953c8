/*
 * Works through a list of steps. RunningProcess moves currentIndex on and executes the step there
 * with a numbered callback; the step's report goes through OnCompleted to EndStep, which calls
 * RunningProcess again until the list is used up. A report that comes while the queue is paused
 * waits in _held until Continue. The sortable runner replaces just the choice of the place for a
 * new step.
 */
#include "framework/queues/BaseQueueRunner.h"
#include "framework/logging/CrashReportInit.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {
namespace {

constexpr auto& SortableLog = QLog::LoggerOf<"BaseSortableQueueRunner">;

std::string NameOf(const IQueueExecutable& step) { return TypeName(typeid(step)); }

} // namespace

// The callback is called outside the try block, so an exception from what the queue does next
// isn't taken for a failure of this step.
Task<> CompleteAfter(Task<> work, QueueCallback callback) {
    std::exception_ptr error;
    try {
        co_await work;
    } catch (...) {
        error = std::current_exception();
    }
    callback.Fail(error);
}

void BaseQueueRunner::SetQueue(Queue newQueue) {
    std::string names;
    for (const auto& step : newQueue) names += "->" + NameOf(*step);
    Log().Info("SetQueue " + names);
    queue = std::move(newQueue);
}

void BaseQueueRunner::Init(std::function<void()> callback) {
    _queueDoneCallback = std::move(callback);
    Log().Info("Init");
}

void BaseQueueRunner::Run() {
    Log().Info(Format("Run index: {0}", currentIndex));
    if (_running) return;
    _running = _hasRun = true;
    currentIndex = -1;
    RunningProcess();
}

void BaseQueueRunner::RunningProcess() {
    _step.reset();
    ++currentIndex;
    _hasEnded = size_t(currentIndex) >= queue.size();
    if (_hasEnded) {
        _running = false;
        // Copies, since the members are gone if the first call destroys the runner.
        auto callback = _callback;
        auto queueDone = _queueDoneCallback;
        callback(); // it may end this runner
        if (queueDone) queueDone();
        return;
    }
    auto step = queue[size_t(currentIndex)];
    Log().Info(Format("RunningProcess index: {0} process: {1}", currentIndex, NameOf(*step)));
    auto callback = NewCallback();
    // Set before Execute, since a step may report from inside that call and its number is checked
    // at once.
    _firstValidCallback = _executeCallback = _newestCallback;
    try {
        _step.emplace(NameOf(*step));
        step->Execute(callback);
    } catch (...) {
        // If the step reported before it threw, OnCompleted turns this second report away, so the
        // queue doesn't move on twice.
        callback.Fail(std::current_exception());
    }
}

// The handle lets a late report find the runner gone. A cancellation counts as a failure for the
// queue, but isn't logged as an error.
QueueCallback BaseQueueRunner::NewCallback() {
    return QueueCallback([self = Handle(this), number = ++_newestCallback](std::exception_ptr error) {
        if (error && !IsCancellation(error)) {
            Log().Error("Error running queue.", error);
            CrashReportInit::TrackException(error);
        }
        if (self) self->OnCompleted({number, error != nullptr});
    });
}

void BaseQueueRunner::OnCompleted(Ending ending) {
    if (ending.Callback < _firstValidCallback || ending.Callback <= _held.Callback)
        Log().Warn("A step that has ended reported once more");
    else if (!_running || _isContinuing)
        _held = ending;
    else
        EndStep(ending);
}

void BaseQueueRunner::EndStep(Ending ending) {
    // Ends the callbacks given out so far: with 3 from Execute and 4 from Continue, the first
    // valid one becomes 5.
    _firstValidCallback = _newestCallback + 1;
    // OnExecuted may destroy the runner, so the handle is asked before members are used again.
    Handle self(this);
    auto step = queue[size_t(currentIndex)];
    FirstError errors; // whatever the step does, the queue goes on
    if (ending.HasFailed || ending.Callback == _executeCallback) errors.Try([&] { step->OnExecuted(); });
    if (self) errors.Try([&] { RunningProcess(); });
    errors.Throw();
}

void BaseQueueRunner::Pause() {
    Log().Info(Format("Pause index: {0}</color>", currentIndex));
    if (!_running) return;
    _running = false;
    auto step = queue[size_t(currentIndex)];
    step->OnPause();
}

void BaseQueueRunner::Continue() {
    Log().Info("Continue");
    if (_running || !IsAtStep()) return;
    _running = true;
    if (_hasEnded) {
        // A queue of 3 that ended stands at 3. A step appended later sits there, so the index goes
        // back to 2 and RunningProcess counts up to it.
        --currentIndex; // this step has yet to begin
        return RunningProcess();
    }
    Handle self(this);
    auto step = queue[size_t(currentIndex)];
    auto callback = NewCallback();
    int number = _newestCallback;

    FirstError errors;
    bool startsOver = false;
    // Reports from inside OnContinue are held, as it isn't known yet which callbacks count.
    _isContinuing = true;
    errors.Try([&] { startsOver = step->OnContinue(callback); });
    if (self) {
        _isContinuing = false;
        // Say Execute got 3, which reported during the pause, and this callback is 4. Starting
        // over makes 4 the first valid one and drops that report; otherwise 3 still counts and the
        // step ends below.
        if (startsOver) _firstValidCallback = std::max(_firstValidCallback, number);
        if (_running && _held.Callback >= _firstValidCallback) errors.Try([&] { EndStep(_held); });
    }
    errors.Throw();
}

void BaseQueueRunner::Stop() {
    Log().Info(Format("Stop index: {0}", currentIndex));
    if (!_running || !IsAtStep()) return;
    _running = false;
    auto step = queue[size_t(currentIndex)];
    _step.reset();
    step->OnStop();
}

void BaseQueueRunner::Execute(QueueCallback callback) {
    Log().Info("Execute");
    // Stored before Run, which calls it at once for an empty queue.
    _callback = std::move(callback);
    Run();
}

void BaseQueueRunner::OnPause() {
    Log().Info("OnPause");
    Pause();
}

bool BaseQueueRunner::OnContinue(QueueCallback callback) {
    Log().Info("OnContinue");
    if (!IsAtStep()) return false; // it has ended during the pause, and told so
    _callback = std::move(callback);
    Continue();
    return true;
}

void BaseQueueRunner::OnExecuted() { Log().Info("OnExecuted"); }

void BaseQueueRunner::OnStop() {
    Log().Info("OnStop");
    Stop();
}

void BaseQueueRunner::OnDispose() {
    Log().Info("OnDispose");
    if (currentIndex < 0 || size_t(currentIndex) >= queue.size()) return;
    auto step = queue[size_t(currentIndex)];
    step->OnDispose();
}

void BaseQueueRunner::PlaceAt(size_t index, std::shared_ptr<IQueueExecutable> executable) {
    queue.insert(queue.begin() + std::ptrdiff_t(index), std::move(executable));
}

void BaseQueueRunner::Insert(int index, std::shared_ptr<IQueueExecutable> executable) {
    Log().Info(Format("Insert index: {0}, executable: {1}", index, NameOf(*executable)));
    if (index > int(queue.size())) throw ArgumentError("index");
    // Keeps the index on the same step: at 2, an insertion at 1 moves it to 3.
    if (index >= 0 && currentIndex >= index) ++currentIndex;
    PlaceAt(index < 0 ? queue.size() : size_t(index), std::move(executable));
    for (const auto& step : queue) Log().Info(Format("queueExecutable: {0}", NameOf(*step)));
}

void BaseSortableQueueRunner::Insert(int index, std::shared_ptr<IQueueExecutable> executable) {
    std::string name = NameOf(*executable);
    SortableLog().Info(
        Format("Insert index: {0}, executable: {1}, queue.Count: {2}", index, name, queue.size()));

    using QueueSortingLayersOrder::GetIndexOrder;
    int order = GetIndexOrder(executable->SortingLayer());
    int equals = 0, place = int(queue.size());
    // Searches from the end for the last group of this layer. For orders -1, 0, 0, 3 and a new 0,
    // place stops at 1 with equals 2; index 1 then gives 2, between the two. Without such a group
    // the step goes behind the last smaller order.
    for (; place > 0; --place) {
        int other = GetIndexOrder(queue[size_t(place - 1)]->SortingLayer());
        if (other < order || (other > order && equals > 0)) break;
        equals += other == order;
    }
    place += std::clamp(index, 0, equals);

    if (HasRun() && currentIndex >= place) {
        SortableLog().Warn(
            Format("insertIndex <= currentIndex. index: {0}, currentIndex: {1}, queue.Count: {2}, "
                   "executable: {3}",
                   place, currentIndex, queue.size(), name));
        // The new step lies before the current one and isn't reached in this run.
        ++currentIndex;
    }
    SortableLog().Info(Format("Inserted into index: {0} {1}, currentIndex: {2}, queue.Count: {3}", name,
                              place, currentIndex, queue.size()));
    PlaceAt(size_t(place), std::move(executable));
    std::string names;
    for (const auto& step : queue) names += NameOf(*step) + "->";
    SortableLog().Info("queue " + names);
}

} // namespace Tallow
