#pragma once
#include "data/resources/IMapProgression.h"
#include "data/story/SavedLevelData.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// Shows one kind of the things that the town's records tell of. It is made anew for each record.
class ISaveRestorer {
public:
    virtual ~ISaveRestorer() = default;
    /// `currentLevel`: the record is of that very level. `lastSaveData`: it is the last one that applies;
    /// before it come all earlier ones, merged into one.
    virtual void Restore(const SavedLevelData& data, int level, bool currentLevel, bool lastSaveData) = 0;
};

/// With the services of the town.
class BaseSaveRestorer : public ISaveRestorer, public IDependent {};

/// Leaves what is new at the current level to that level's events, which show it to the player.
class BaseViewableSaveRestorer : public BaseSaveRestorer {
public:
    Dependency<IMapProgression> MapProgression{this};

    void Restore(const SavedLevelData& data, int level, bool currentLevel, bool lastSaveData) final {
        _shouldBeViewedOnThisLevel = currentLevel && MapProgression->IsNewLevelOpened();
        RestoreData(data, level);
    }

protected:
    virtual void RestoreData(const SavedLevelData& data, int level) = 0;
    bool ShouldBeViewedOnThisLevel() const { return _shouldBeViewedOnThisLevel; }

private:
    bool _shouldBeViewedOnThisLevel = false;
};

class ISaveRestoreCommand {
public:
    virtual ~ISaveRestoreCommand() = default;
    /// Makes the town what it is at that level, without a show.
    virtual void Execute(int level) = 0;
};

/// Replays the town's records through the restorers of a map.
class BaseSaveRestoreCommand : public ISaveRestoreCommand, public IDependent {
public:
    /// Throws when there are no records.
    void OnInjected() override;
    void Execute(int level) override;

protected:
    using Restorers = std::vector<std::unique_ptr<BaseSaveRestorer>>;
    /// New ones, in the order in which they work.
    virtual Restorers MakeRestorers() const = 0;

private:
    std::shared_ptr<const SavedLevelsConfig> _savedLevelDatas;
};

} // namespace Tallow
