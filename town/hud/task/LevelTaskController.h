#pragma once
#include "framework/controllers/BaseController.h"
#include "town/hud/task/LevelTaskView.h"

#include <stop_token>

namespace Tallow {

class ILevelRewardContainer;
class LevelRewardContainerBuilder;
class Match3ProgressionWrapper;
class StoryEnd;

/// The level events have come to the level's task.
struct ShowLevelTaskEvent {};

/// The level events have told the town of a level, and of what it gives. The task was drawn when the town
/// opened, and stays as it is.
struct ChangeLevelTaskEvent {
    ILevelRewardContainer* LevelRewardContainer = nullptr;
};

/// A controller that brings something into the town for which the level's task waits.
class IShowFloatingPoints {
public:
    virtual bool Appeared() const = 0;

protected:
    ~IShowFloatingPoints() = default;
};

/// Lets the level's task pop up for a moment, among the last level events; not at the town's first two
/// levels, nor after the last. A window cuts it short.
class LevelTaskController : public BaseController {
public:
    LevelTaskController();
    /// It has had its time at this visit, and is gone again.
    bool LevelTaskCompleted() const { return _completed; }

private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override;
    void OnDispose() override {}
    Task<> PopUp();
    Task<> ShowTask();

    Dependency<Match3ProgressionWrapper> Progression;
    Dependency<LevelRewardContainerBuilder> Rewards;
    Dependency<Tallow::StoryEnd> StoryEnd;
    Dependency<LevelTaskViewsContainer> Views{this};
    Handle<LevelTaskView> _taskView;
    std::stop_source _display;
    bool _completed = false;
    Subscription _requests, _changes, _windows;
};

} // namespace Tallow
