#pragma once
#include "data/events/CookingEventProvider.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/MapProgression.h"
#include "devtools/checkpoints/ICheckpointSynchronizer.h"
#include "devtools/saves/SaverController.h"
#include "ui/loading/LoadSceneCommands.h"

namespace Tallow {

/// The list of checkpoints, kept in a developer's save file.
class BaseCheckpointSynchronizer : public ICheckpointSynchronizer, public IDependent {
public:
    const std::vector<Checkpoint>& Checkpoints() const final { return _checkpoints; }
    /// A snapshot that can't be read is reported, and changes nothing.
    void LoadCheckpoint(const Checkpoint& checkpoint) final;
    /// What can't be reached is logged, and changes nothing.
    void MoveToLevel(int level) final;

    void OnInjected() override;

protected:
    virtual const char* SaveKey() const = 0;
    /// The number by which a checkpoint is listed.
    virtual int ListedLevel() const = 0;
    /// Logs why not.
    virtual bool CheckIfLevelRelevant(int level) const = 0;
    /// With the state of a checkpoint.
    virtual void StartFromCheckpoint() = 0;
    /// With the player's new level.
    virtual void StartFromLevel() = 0;

    void ForgetCheckpoints();
    /// The player has never been in a kitchen. The event is chosen anew.
    void ForgetCookingEvent();

    Dependency<SaverController> Saver{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<MapProgressionWrapper> MapProgression{this};
    Dependency<Match3ProgressionWrapper> Match3Progression{this};
    Dependency<CurrentLevelInfoContainerWrapper> CurrentLevelInfo{this};
    Dependency<CookingEventProvider> CookingEvent{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};

private:
    Checkpoint TakeCheckpoint() const;
    std::string GetCheckpointName() const;
    std::string GetSpriteName() const;
    void Save() { Saver->Save(SaveKey(), _checkpoints, true); }

    std::vector<Checkpoint> _checkpoints;
};

} // namespace Tallow
