#pragma once
#include "data/story/LevelEventsGetter.h"
#include "framework/controllers/BaseController.h"
#include "framework/queues/BaseQueueRunner.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/events/VisitWindows.h"

namespace Tallow {

struct PauseLevelEventsEvent {};
struct ContinueLevelEventsEvent {};
/// The last level event has ended: whoever has held back a window may show it now.
struct TryShowWindowEvent {};

/// Makes the queue of a visit's level events, takes in those that features add, and keeps the finger off the
/// town until the last has ended. It starts before all other controllers; its result is run by the flow.
class LevelEventsQueueController : public BaseControllerWithResult<std::shared_ptr<IQueueExecutable>> {
public:
    std::shared_ptr<IQueueExecutable> Result() const override { return _runner; }

private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override;
    void OnDispose() override;

    /// None for a record that is left out.
    std::shared_ptr<BaseLevelEventProcessor> Build(const LevelEventData& record) const;
    void InsertIntoQueue(const InsertIntoQueueEvent& event);
    void OnQueueExecuted();

    Dependency<LevelEventProcessorFactory> Factory{this};
    Dependency<LevelEventsGetter> Events{this};
    Dependency<MapProgressionWrapper> MapProgression{this};
    Dependency<VisitWindows> _windows{this}; // it counts from the visit's start

    std::shared_ptr<BaseSortableQueueRunner> _runner; // kept after its end, for its steps' side work
    bool _isDone = false;
    Subscription _inserts, _pauses, _continues;
};

/// Pauses the level events from the opening of a window until that one is gone, whatever opens above it.
class LevelEventsInterrupterController : public BaseController {
    void OnInitialize() override {}
    void OnStart() override;
    void OnStop() override { _opens.End(), _hides.End(), _closes.End(); }
    void OnDispose() override {}

    void OnWindowOpened(const struct OpenWindowEvent& event);
    void OnWindowClosed();

    const class IWindowModel* _interrupter = nullptr;
    Subscription _opens, _hides, _closes;
};

} // namespace Tallow
