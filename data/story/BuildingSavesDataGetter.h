#pragma once
#include "data/story/SavedLevelData.h"

namespace Tallow {

/// Questions about what the town will be. Each answers 0 or none when there is nothing to tell.
class BuildingSavesDataGetter {
public:
    /// The level at which the building stands that is under construction at that level.
    int GetToLevel(int level, BuildingType type) const;
    /// The building's stage at that level, and its last.
    int GetStage(int level, BuildingType type) const;
    int GetMaxLevel(BuildingType type) const { return GetStage(std::numeric_limits<int>::max(), type); }
    /// What is under construction at that level.
    std::shared_ptr<const BuildingProgressSave> GetFromLevel(int level) const;
    /// The level at which the building's closed area opens.
    int GetLockerToLevel(int level, BuildingType type) const;
    /// The next level that brings an amulet or a worker to the building.
    int GetAmuletLevel(int level, BuildingType type) const;
    int GetWorkerLevel(int level, BuildingType type) const;

    /// Answers from here on by the files as they are now, without the registry: for tools.
    void TryGetSavedDataWithoutDataHolder();

private:
    /// Throws when there are no records.
    const SavedLevelsConfig& Saves() const;
    mutable std::shared_ptr<const SavedLevelsConfig> _savedLevelData;
};

} // namespace Tallow
