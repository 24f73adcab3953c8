/*
 * Answers questions about the town by walking the saved level records, which are fetched on the
 * first question and then kept. What holds at a level is taken from the last match at or below it,
 * and what is still to come from the first match above it. Both count on the records being walked
 * in ascending order of level.
 */
#include "data/story/BuildingSavesDataGetter.h"

#include "data/config/DataHolder.h"
#include "data/story/SavesManager.h"

namespace Tallow {

const SavedLevelsConfig& BuildingSavesDataGetter::Saves() const {
    if (!_savedLevelData) _savedLevelData = DataHolder::Instance().TryGetData<SavedLevelsConfig>();
    if (!_savedLevelData) throw ArgumentError("Save file missed!");
    return *_savedLevelData;
}

void BuildingSavesDataGetter::TryGetSavedDataWithoutDataHolder() {
    // Filling the field here keeps Saves() from asking DataHolder afterwards, and a second call
    // replaces the records with newly read ones.
    const DataLoader loader;
    _savedLevelData = std::make_shared<SavedLevelsConfig>(SavesManager::Load(
        loader, loader.Load<ObjectsData>("config/common/objects"), DataManager::Load(loader)));
}

int BuildingSavesDataGetter::GetToLevel(int level, BuildingType type) const {
    for (const auto& [number, save] : Saves())
        if (auto& building = save.BuildingInProgress;
            building && building->Type == type && building->ToLevel > level)
            return building->ToLevel;
    return 0;
}

int BuildingSavesDataGetter::GetStage(int level, BuildingType type) const {
    int stage = 0;
    // Later records overwrite earlier ones: stage 1 at level 2 and stage 2 at level 6 give 1 for
    // level 4.
    for (const auto& [number, save] : Saves())
        for (const BuildingSave& building : save.Buildings)
            if (building.Type == type && ParseInt(number) <= level) stage = building.Level;
    return stage;
}

std::shared_ptr<const BuildingProgressSave> BuildingSavesDataGetter::GetFromLevel(int level) const {
    std::shared_ptr<const BuildingProgressSave> building;
    // A record without work overwrites the earlier pointer with null, so finished work isn't
    // reported.
    for (const auto& [number, save] : Saves())
        if (ParseInt(number) <= level) building = save.BuildingInProgress;
    return building;
}

int BuildingSavesDataGetter::GetLockerToLevel(int level, BuildingType type) const {
    for (const auto& [number, save] : Saves()) {
        auto locker = std::find_if(save.Lockers.begin(), save.Lockers.end(),
                                   [&](const auto& one) { return one->BuildingType == type; });
        if (locker != save.Lockers.end() && (*locker)->ToLevel > level) return (*locker)->ToLevel;
    }
    return 0;
}

int BuildingSavesDataGetter::GetAmuletLevel(int level, BuildingType type) const {
    // The level asked about doesn't count itself: amulets at 4 and 9 give 9 for level 4.
    for (const auto& [number, save] : Saves())
        for (const auto& amulet : save.Amulets)
            if (amulet.BuildingType == type && ParseInt(number) > level) return ParseInt(number);
    return 0;
}

int BuildingSavesDataGetter::GetWorkerLevel(int level, BuildingType type) const {
    for (const auto& [number, save] : Saves())
        for (const WorkerSave& worker : save.Workers)
            if (worker.ForBuilding == type && ParseInt(number) > level) return ParseInt(number);
    return 0;
}

} // namespace Tallow
