#pragma once
#include "framework/core/RunningStep.h"
#include "framework/queues/IQueueExecutable.h"
#include "platform/core/Handle.h"
#include <optional>
#include <vector>

namespace Tallow {

/// Runs steps one after another. It can be paused, continued and stopped, takes new steps while it runs, and
/// is a step itself, so that queues nest. A step that fails is logged, reported and skipped.
class BaseQueueRunner : public IQueueExecutable, public Trackable {
public:
    using Queue = std::vector<std::shared_ptr<IQueueExecutable>>;

    void SetQueue(Queue queue);
    /// The callback is called when the last step is done.
    void Init(std::function<void()> callback);
    /// Adds a step at a place, or at the end for a negative one.
    virtual void Insert(int index, std::shared_ptr<IQueueExecutable> executable);

    bool Running() const { return _running; }
    /// Starts with the first step, unless the queue is running.
    void Run();
    void Pause();
    void Continue();
    void Stop();

    SortableQueueLayers SortingLayer() const override { return _sortingLayer; }
    void SetSortingLayer(SortableQueueLayers layer) { _sortingLayer = layer; }

    void Execute(QueueCallback callback) override;
    void OnPause() override;
    bool OnContinue(QueueCallback callback) override;
    void OnExecuted() override;
    void OnStop() override;
    void OnDispose() override;

protected:
    bool HasRun() const { return _hasRun; }
    void PlaceAt(size_t index, std::shared_ptr<IQueueExecutable> executable);

    Queue queue;
    int currentIndex = 0;

private:
    /// What a step reported, and through which callback: they are numbered as they are given out.
    struct Ending {
        int Callback = 0;
        bool HasFailed = false;
    };

    void RunningProcess();
    /// A callback for the current step; it counts until the step has ended or started over.
    QueueCallback NewCallback();
    void OnCompleted(Ending ending);
    void EndStep(Ending ending);
    bool IsAtStep() const { return _hasRun && currentIndex >= 0 && size_t(currentIndex) < queue.size(); }

    bool _hasEnded = false; // a step that it is at was inserted afterwards
    SortableQueueLayers _sortingLayer = SortableQueueLayers::ShowDailyBonus;
    bool _running = false;
    bool _hasRun = false;
    bool _isContinuing = false; // until the step has told whether it starts over
    int _newestCallback = 0;
    int _executeCallback = 0;    // of the current step
    int _firstValidCallback = 1; // earlier ones no longer count
    Ending _held;                // came while the queue couldn't go on
    std::optional<RunningStep> _step;
    QueueCallback _callback;
    std::function<void()> _queueDoneCallback;
};

/// Places new steps by their sorting layer, so that a feature that asks for a step at run time lands in a
/// known place.
class BaseSortableQueueRunner : public BaseQueueRunner {
public:
    /// The index ranks the step among those of its layer: 0 before all of them, a large one after them.
    void Insert(int index, std::shared_ptr<IQueueExecutable> executable) override;
};

/// Makes runners over a list of steps; they wait for `Run`.
class QueueRunnersFactory {
public:
    template <class Runner = BaseQueueRunner>
    std::shared_ptr<Runner> Build(BaseQueueRunner::Queue queue, std::function<void()> callback = {}) const {
        auto runner = std::make_shared<Runner>();
        runner->SetQueue(std::move(queue));
        runner->Init(std::move(callback));
        return runner;
    }
};

} // namespace Tallow
