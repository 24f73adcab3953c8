/*
 * Turns level events into saved records, one event at a time. Events that finish something, such
 * as Building or UnlockArea, look back through the shared objects in _building, _area and _locker.
 * The records of earlier levels were given the same objects, so filling in ToLevel here completes
 * those records too. One parser must therefore see the whole story.
 */
#include "data/story/EventToSaveParser.h"

namespace Tallow {
namespace {

DecorationData ReadDecoration(const DataFields& fields) {
    // A "flip" shifts the camera from place 4 to 5. Has checks the first coordinate alone, so a
    // camera without its second one is an error.
    size_t camera = fields.Contain("flip") ? 5 : 4;
    return {.BuildingType = fields.Enum<BuildingType>(0),
            .Index = fields.Int(1),
            .CameraPosition = fields.Has(camera) ? fields.Vector(camera) : SerializedVector2()};
}

OpenAmuletLevelEventData ReadAmulet(const DataFields& fields) {
    OpenAmuletLevelEventData amulet;
    amulet.BuildingType = fields.Enum<BuildingType>(0);
    if (fields.Has(1)) amulet.Seconds = fields.Int(1);
    if (fields.Has(2)) amulet.AmuletsCameraData = fields.Cameras(2);
    return amulet;
}

} // namespace

EventToSaveParser::EventToSaveParser(const ObjectsData& objects) {
    // Building events name no level, so the count starts here: an unlocked object at level 2 is at
    // 3 after its first Building event.
    for (const ObjectData& object : objects.data)
        if (object.Unlocked) _buildingLevels[object.Name] = object.Level;
}

bool EventToSaveParser::Parse(int level, const LevelEventData& event, SavedLevelData& intoData) {
    DataFields fields(event.Data);
    switch (event.Type) {
    case LevelEventType::LevelDetails: return BeginBuilding(level, fields, intoData);
    case LevelEventType::Building: Build(level, fields, intoData); break;
    case LevelEventType::ShowLocker: ShowLocker(level, fields, intoData); break;
    case LevelEventType::UnlockArea: UnlockArea(level, fields, intoData); break;
    case LevelEventType::OpenBuilding: intoData.SetBuilding(fields.Enum<BuildingType>(0), 0); break;
    case LevelEventType::Decoration: intoData.Decorations.push_back(ReadDecoration(fields)); break;
    case LevelEventType::OpenAmulet: intoData.Amulets.push_back(ReadAmulet(fields)); break;
    case LevelEventType::AddWorker:
        intoData.Workers.push_back({fields.Enum<BuildingType>(0), fields.Enum<WorkerType>(1)});
        break;
    default: return false;
    }
    return true;
}

void EventToSaveParser::End(std::shared_ptr<BuildingProgressSave>& work, int level,
                            SavedLevelData& intoData) {
    if (!work) return;
    // ToLevel has to be set before the pointer is dropped. This record loses the work, while
    // earlier ones keep it with its end.
    work->ToLevel = level;
    work = nullptr;
    intoData.BuildingInProgress = nullptr;
}

void EventToSaveParser::Build(int level, const DataFields& fields, SavedLevelData& intoData) {
    auto building = fields.Enum<BuildingType>(0);
    intoData.SetBuilding(building, ++_buildingLevels[building]);
    // BeginBuilding didn't know the building and noted None, so the type is filled in now, before
    // End lets go of the work. If it began at level 3 and this is level 5, the object given to
    // level 3's record now has this type and ToLevel 5.
    if (_building) _building->Type = building;
    End(_building, level, intoData);
}

bool EventToSaveParser::BeginBuilding(int level, const DataFields& fields, SavedLevelData& intoData) {
    auto content = fields.Enum<LevelWindowContentType>(0);
    if (content != LevelWindowContentType::NewBuilding && content != LevelWindowContentType::UpgradeBuilding)
        return false;
    _building = std::make_shared<BuildingProgressSave>(BuildingProgressSave{BuildingType::None, level});
    intoData.BuildingInProgress = _building;
    return true;
}

void EventToSaveParser::ShowLocker(int level, const DataFields& fields, SavedLevelData& intoData) {
    auto building = fields.Enum<BuildingType>(0);
    if (fields.Has(1) && fields.Bool(1)) {
        _area = std::make_shared<BuildingProgressSave>(BuildingProgressSave{building, level});
        intoData.BuildingInProgress = _area;
    }
    _locker = std::make_shared<LockerData>(LockerData{building});
    intoData.Lockers.push_back(_locker);
}

void EventToSaveParser::UnlockArea(int level, const DataFields& fields, SavedLevelData& intoData) {
    auto buildings = CommonExtensions::ToEnumArray<BuildingType>(fields[1]);
    int firstOnesLevel = fields.Has(3) ? fields.Int(3) : 0;
    End(_area, level, intoData);
    if (_locker) _locker->ToLevel = level;
    // A building already in the record keeps its level. With 2 at place 3, the first new building
    // of the list gets 2 if it heads the list, and the others get 0.
    for (BuildingType building : buildings)
        if (!intoData.HasBuilding(building))
            intoData.SetBuilding(building, building == buildings.front() ? firstOnesLevel : 0);
}

} // namespace Tallow
