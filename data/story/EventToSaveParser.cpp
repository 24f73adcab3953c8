#include "data/story/EventToSaveParser.h"

#include "data/story/ParserManager.h"

namespace Tallow {

EventToSaveParser::EventToSaveParser(const ObjectsData& objects) {
    for (const ObjectData& object : objects.data)
        if (object.Unlocked) _buildingLevels[object.Name] = object.Level;
}

bool EventToSaveParser::Parse(int level, const LevelEventData& event, SavedLevelData& intoData) {
    const std::string& data = event.Data;
    switch (event.Type) {
    case LevelEventType::Building: return Build(level, data, intoData);
    case LevelEventType::LevelDetails: return BeginBuilding(level, data, intoData);
    case LevelEventType::ShowLocker: return ShowLocker(level, data, intoData);
    case LevelEventType::UnlockArea: return UnlockArea(level, data, intoData);
    case LevelEventType::OpenBuilding:
        intoData.SetBuilding(ParserManager::Read<OpenBuildingData>(data).BuildingType, 0);
        return true;
    case LevelEventType::AddWorker: {
        auto worker = ParserManager::Read<AddWorkerLevelEventData>(data);
        intoData.Workers.push_back({worker.ForBuilding, worker.WorkerType});
        return true;
    }
    case LevelEventType::Decoration: {
        auto decoration = ParserManager::Read<DecorationLevelEventData>(data);
        intoData.Decorations.push_back(
            {decoration.BuildingType, decoration.Index, {}, decoration.CameraDecorPosition});
        return true;
    }
    case LevelEventType::OpenAmulet:
        intoData.Amulets.push_back(ParserManager::Read<OpenAmuletLevelEventData>(data));
        return true;
    default: return false;
    }
}

void EventToSaveParser::End(std::shared_ptr<BuildingProgressSave>& work, int level,
                            SavedLevelData& intoData) {
    if (!work) return;
    work->ToLevel = level;
    work = nullptr;
    intoData.BuildingInProgress = nullptr;
}

bool EventToSaveParser::Build(int level, const std::string& data, SavedLevelData& intoData) {
    BuildingType building = ParserManager::Read<BuildingLevelEventData>(data).BuildingType;
    int* built = _buildingLevels.TryGet(building);
    int buildingLevel = _buildingLevels[building] = built ? *built + 1 : 1;
    intoData.SetBuilding(building, buildingLevel);
    if (_building) _building->Type = building;
    End(_building, level, intoData);
    return true;
}

bool EventToSaveParser::BeginBuilding(int level, const std::string& data, SavedLevelData& intoData) {
    auto content = ParserManager::Read<LevelDetailsData>(data).LevelWindowContentType;
    if (content != LevelWindowContentType::NewBuilding && content != LevelWindowContentType::UpgradeBuilding)
        return false;
    _building = std::make_shared<BuildingProgressSave>(BuildingProgressSave{BuildingType::None, level});
    intoData.BuildingInProgress = _building;
    return true;
}

bool EventToSaveParser::ShowLocker(int level, const std::string& data, SavedLevelData& intoData) {
    auto area = ParserManager::Read<ShowLockerData>(data);
    if (area.WithBuildingInProgress) {
        _area = std::make_shared<BuildingProgressSave>(BuildingProgressSave{area.BuildingType, level});
        intoData.BuildingInProgress = _area;
    }
    _locker = std::make_shared<LockerData>(LockerData{area.BuildingType});
    intoData.Lockers.push_back(_locker);
    return true;
}

bool EventToSaveParser::UnlockArea(int level, const std::string& data, SavedLevelData& intoData) {
    auto area = ParserManager::Read<UnlockAreaData>(data);
    End(_area, level, intoData);
    if (_locker) _locker->ToLevel = level;
    if (!intoData.HasBuilding(area.UnlockAreaBuildingType))
        intoData.SetBuilding(area.UnlockAreaBuildingType, area.BuildLevel);
    for (BuildingType building : area.BuildingTypes)
        if (!intoData.HasBuilding(building)) intoData.SetBuilding(building, 0);
    return true;
}

} // namespace Tallow
