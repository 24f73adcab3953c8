/*
 * Holds the records of the town's buildings and makes their views on demand. Init must run before
 * the records are asked for: it joins the configured objects with the levels remembered in this
 * run. Views come later from the scene's factory, through CreateBuilding or, failing that,
 * GetBuilding.
 */
#include "data/town/BuildingsContainer.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/ObjectsData.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {
namespace {

using Buildings = OrderedMap<BuildingType, std::shared_ptr<BuildingData>>;

void Add(Buildings& buildings, BuildingType type, std::shared_ptr<BuildingData> building) {
    if (buildings.contains(type)) throw ArgumentError("The town's objects name " + EnumName(type) + " twice");
    buildings[type] = std::move(building);
}

std::shared_ptr<BuildingData> Get(const Buildings& buildings, BuildingType type) {
    if (auto* found = buildings.TryGet(type)) return *found;
    throw NotFoundError("There is no such building for " + EnumName(type));
}

} // namespace

void BuildingsContainer::Init() {
    // Whoever still holds a record from before keeps the old object, which no longer follows the
    // town.
    _buildingDatas.clear();
    _supports.clear();
    _buildings.clear();
    auto objects = DataHolder::Instance().TryGetData<ObjectsData>();
    for (const ObjectData& object : objects->data) {
        BuildingSaveModel saved = BuildingsSaver->GetBuildingSaveData(object.Name);
        // Takes the better of both sources: an object configured at level 0 and remembered at 2
        // starts at 2.
        auto building =
            std::make_shared<BuildingData>(object.Name, object.Unlocked || saved.Unlocked,
                                           std::max(object.Level, saved.Level), object.SupportFor);
        Add(_buildingDatas, building->Type, building);
        // The same record goes into both tables, so a change of level shows in either. This one is
        // keyed by the building that is supported, not by the support's own type, and two supports
        // for one building throw.
        if (building->SupportBuilding()) Add(_supports, building->SupportFor, building);
    }
}

std::shared_ptr<BuildingData> BuildingsContainer::GetBuildingData(BuildingType type) const {
    return Get(_buildingDatas, type);
}

std::shared_ptr<BuildingData> BuildingsContainer::GetSupportBuildingDataForBuilding(BuildingType type) const {
    return Get(_supports, type);
}

int BuildingsContainer::GetBuildingLevel(BuildingType type) const {
    auto* building = _buildingDatas.TryGet(type);
    return building ? (*building)->Level : 0;
}

void BuildingsContainer::CreateBuilding(BuildingType type, SceneObject* root) {
    // Indexing leaves an empty handle for a type without a view, so a view's presence is told by
    // the handle, not by the key.
    if (_buildings[type]) return;
    IBuildingView& view = DIContainerShell::Container().Resolve<IBuildingViewsFactory>()->Build(type, root);
    _buildings[type] = &view;
}

IBuildingView& BuildingsContainer::GetBuilding(BuildingType type) {
    if (!_buildings[type]) {
        // Built without a root, as none is known here.
        CreateBuilding(type, nullptr);
        Log().Error(Format("GetBuilding {0} not found", EnumName(type)));
    }
    return *_buildings[type];
}

} // namespace Tallow
