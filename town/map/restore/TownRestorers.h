#pragma once
#include "data/resources/HomeLevelsProfile.h"
#include "data/story/ISaveRestorer.h"
#include "town/map/buildings/BuildingBuilder.h"
#include "town/map/buildings/BuildingInProgressController.h"
#include "town/map/lockers/LockerAreas.h"

/// Each brings back one kind of the things in the town's records. What one of those things throws is
/// reported, and the others still come.
namespace Tallow {

class LevelProgressSaveRestorer : public BaseSaveRestorer {
public:
    void Restore(const SavedLevelData& data, int level, bool currentLevel, bool lastSaveData) override;
};

/// A building that this level's events will raise has its new level, but still shows the stage before.
class BuildingsSaveRestorer : public BaseViewableSaveRestorer {
    void RestoreData(const SavedLevelData& data, int level) override;
    void RestoreBuilding(const BuildingSave& save);

    Dependency<BuildingsContainer> Buildings{this};
    Dependency<BuildingBuilder> Builder{this};
    Dependency<HomeLevelsProfile> Home{this};
};

/// The home grows with the days, not by the records.
class HomeRestorer : public BaseSaveRestorer {
public:
    void Restore(const SavedLevelData& data, int level, bool currentLevel, bool lastSaveData) override;

private:
    Dependency<BuildingsContainer> Buildings{this};
    Dependency<BuildingBuilder> Builder{this};
    Dependency<HomeLevelsProfile> Home{this};
    Dependency<NewDayTracker> Days{this};
};

class BuildingInProgressSaveRestorer : public BaseSaveRestorer {
public:
    void Restore(const SavedLevelData& data, int level, bool currentLevel, bool lastSaveData) override;

private:
    Dependency<BuildingInProgressController> InProgress{this};
};

/// A closed area at which work has begun gives way to that work, and that to nothing once it is open.
class ShowLockersRestorer : public BaseViewableSaveRestorer {
    void RestoreData(const SavedLevelData& data, int level) override;

    Dependency<LockerAreaViewsFactory> Views{this};
};

/// One with skins comes back only when the player has chosen one.
class DecorationsSaveRestorer : public BaseViewableSaveRestorer {
    void RestoreData(const SavedLevelData& data, int level) override;
    void RestoreDecoration(const DecorationData& decoration);

    Dependency<DecorationController> Decorations{this};
    Dependency<BuildingsContainer> Buildings{this};
    Dependency<UserDataContainer> UserData{this};
};

} // namespace Tallow
