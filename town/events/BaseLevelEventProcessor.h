#pragma once
#include "data/progress/MapProgression.h"
#include "data/story/DataFields.h"
#include "data/story/LevelEventData.h"
#include "framework/events/EventsBus.h"
#include "framework/queues/IQueueExecutable.h"

namespace Tallow {

/// A processor that has set `completed` has ended.
struct LevelEventExecutedEvent {
    LevelEventData Data;
};

/// Acts out one level event, as a step of the town's queue; docs/story.md tells how to write one. The step
/// lasts as long as the task of `ExecuteView`. If that fails, the queue goes on. During a pause it runs on,
/// and only its end waits.
class BaseLevelEventProcessor : public IQueueExecutable, public IDependent, public Trackable {
public:
    /// Fills in the dependencies and reads the record. One that can't be read is an error.
    void Init(int level, const LevelEventData& record);
    virtual void OnAddedToTheQueue() {}
    /// What the event has to leave behind, without its show.
    virtual Task<> SkipEvent() { co_return; }

    SortableQueueLayers SortingLayer() const final { return data.SortingLayer; }
    void Execute(QueueCallback callback) final;
    void OnPause() override { _isPaused = true; }
    bool OnContinue(QueueCallback) override;
    void OnExecuted() final;
    void OnStop() final { _tasks.Clear(); }
    void OnDispose() final { _tasks.Clear(); }

protected:
    /// When the queue is built, before any step runs.
    virtual void OnInit(const DataFields&) {}
    virtual Task<> ExecuteView() = 0;
    /// `ExecuteView` has thrown: gives back what it has taken from the town. The girl is shown in any case.
    virtual void OnFailed() {}

    /// For work beside the step. It ends with the town at the latest.
    TaskScope& Tasks() { return _tasks; }
    /// A window has paused the queue.
    bool IsPaused() const { return _isPaused; }

    Dependency<MapProgressionWrapper> MapProgression{this};
    LevelEventData data;
    int currentLevel = 0;
    bool completed = false;

private:
    Task<> Act();

    bool _isPaused = false;
    TaskScope _tasks;
};

} // namespace Tallow
