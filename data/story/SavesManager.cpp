#include "data/story/SavesManager.h"

#include "data/config/DataHolder.h"
#include "data/story/EventToSaveParser.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"SavesManager">;

void SavedLevelData::SetBuilding(BuildingType type, int level) {
    for (BuildingSave& building : Buildings)
        if (building.Type == type) return void(building.Level = level);
    Buildings.push_back({type, level});
}

bool SavedLevelData::HasBuilding(BuildingType type) const {
    return std::any_of(Buildings.begin(), Buildings.end(),
                       [&](const auto& building) { return building.Type == type; });
}

void SavedLevelData::Append(const SavedLevelData& later) {
    for (const BuildingSave& building : later.Buildings) SetBuilding(building.Type, building.Level);
    BuildingInProgress = later.BuildingInProgress;
    auto append = [](auto& mine, const auto& theirs) {
        mine.insert(mine.end(), theirs.begin(), theirs.end());
    };
    append(Decorations, later.Decorations);
    append(Workers, later.Workers);
    append(Amulets, later.Amulets);
    append(Lockers, later.Lockers);
}

std::vector<SavesContainer> SavesManager::GetNewSavesContainers(const ObjectsData& objects,
                                                                const std::vector<LevelContainer>& levels) {
    SavedLevelData start;
    for (const ObjectData& object : objects.data)
        if ((object.Unlocked || object.Level > 0) && object.Name != BuildingType::Kitchen)
            start.SetBuilding(object.Name, object.Level);
    std::vector<SavesContainer> saves{{0, start}};

    EventToSaveParser parser(objects);
    std::shared_ptr<BuildingProgressSave> inProgress; // goes on from level to level
    for (const LevelContainer& level : levels) {
        SavedLevelData changes;
        changes.BuildingInProgress = inProgress;
        bool hasChanged = false;
        for (const auto& container : level._levelEventsContainers)
            Guarded(Format("An event of level {0}", level.Level), [&] {
                hasChanged |= parser.Parse(level.Level, container._levelEvent.ToData(), changes);
            });
        inProgress = changes.BuildingInProgress;
        if (hasChanged) saves.push_back({level.Level, std::move(changes)});
    }
    return saves;
}

SavedLevelsConfig SavesManager::Load(const DataLoader& loader, const ObjectsData& objects,
                                     const std::vector<LevelContainer>& levels) {
    std::vector<SavesContainer> saves;
    loader.LoadFolder(
        "config/serialized_saves",
        [&](std::string_view text) { saves.push_back(FromJson<SavesContainer>(text)); },
        [&] { saves.clear(); });
    if (saves.empty()) {
        Log().Info("Load default saves data");
        saves = GetNewSavesContainers(objects, levels);
    }
    std::stable_sort(saves.begin(), saves.end(),
                     [](const auto& a, const auto& b) { return a.Level < b.Level; });
    SavedLevelsConfig table;
    for (SavesContainer& save : saves) table[std::to_string(save.Level)] = std::move(save.SavedLevelData);
    return table;
}

const SavedLevelsConfig& BuildingSavesDataGetter::Saves() const {
    if (!_savedLevelData) _savedLevelData = DataHolder::Instance().TryGetData<SavedLevelsConfig>();
    if (!_savedLevelData) throw ArgumentError("Save file missed!");
    return *_savedLevelData;
}

int BuildingSavesDataGetter::GetToLevel(int level, BuildingType type) const {
    for (const auto& [number, save] : Saves())
        if (auto& building = save.BuildingInProgress;
            building && building->Type == type && building->ToLevel > level)
            return building->ToLevel;
    return 0;
}

int BuildingSavesDataGetter::GetMaxLevel(BuildingType type) const {
    int level = 0;
    for (const auto& [number, save] : Saves())
        for (const BuildingSave& building : save.Buildings)
            if (building.Type == type) level = building.Level;
    return level;
}

std::shared_ptr<const BuildingProgressSave> BuildingSavesDataGetter::GetFromLevel(int level) const {
    std::shared_ptr<const BuildingProgressSave> building;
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
