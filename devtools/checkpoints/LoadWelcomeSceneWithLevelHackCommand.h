#pragma once
#include "data/story/LevelEventData.h"
#include "town/workers/WorkersController.h"
#include "ui/loading/LoadSceneCommands.h"

namespace Tallow {

/// Starts the game anew for a player who has jumped to his level: he gets the skins, workers and the amulet
/// that the level events up to there would have given him. Only from a scene with workers. An event that
/// can't be read is an error, and then nothing has changed.
class LoadWelcomeSceneWithLevelHackCommand : public LoadWelcomeSceneCommand, public IDependent {
public:
    Task<> ExecuteAsync(std::shared_ptr<ISceneIniter> initer) override;

private:
    using Change = std::function<void()>;
    void UpdateUserData();
    Change ReadEvent(const LevelEventData& event, bool isOfCurrentLevel);
    Change ReadWorker(const WorkerInfo& worker, bool isOfCurrentLevel);

    Dependency<UserDataContainer> UserData{this};
    Dependency<WorkersController> Workers{this};
    Dependency<FreeAmuletsContentContainer> FreeAmulets{this};
};

} // namespace Tallow
