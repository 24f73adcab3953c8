#pragma once
#include "data/story/LevelEventData.h"
#include "framework/controllers/BaseControllerWithTimer.h"
#include "town/hud/task/LevelTaskController.h"

namespace Tallow {

/// The base of the offers that fill up over time. After the level events it lets what was won fly into the
/// offer's icon; the level's task waits for that.
class BaseOfferController : public BaseControllerWithTimer, public IShowFloatingPoints {
public:
    bool Appeared() const override { return _appeared; }

protected:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override;
    void OnDispose() override {}
    void OnLevelEventsDone() override { Tasks().Run(Appear()); }
    virtual Task<> TryShowFloatingPoints() = 0;

    /// Adds a step to this visit's level events.
    static void QueueLevelEvent(LevelEventType type, SortableQueueLayers layer);

    /// Stopped when the town is being left.
    std::stop_source Cts;

private:
    Task<> Appear();

    bool _appeared = false;
    Subscription _sceneChanges;
};

} // namespace Tallow
