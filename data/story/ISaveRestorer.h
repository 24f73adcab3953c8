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

} // namespace Tallow
