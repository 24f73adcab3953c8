/*
 * Puts a worker's view into the town and names the template of his walk, both from the buildings
 * as they are at the time of the call. A view that is built here is placed and initialised, but
 * stays unseen until it is revealed.
 */
#include "town/workers/views/WorkerViewsFactory.h"

#include "data/town/BuildingsContainer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "toolkit/sprites/ObjectSorters.h"
#include "town/map/buildings/BuildingsRoot.h"

namespace Tallow {

BaseWorkerView& WorkerViewsFactory::Build(const WorkerInfo& info) {
    const auto buildings = DIContainerShell::Container().Resolve<BuildingsContainer>();
    // A support worker stands at the support building that belongs to ForBuilding, which must
    // therefore have one.
    const BuildingType workplace = info.WorkerType == WorkerType::Support
                                       ? buildings->GetSupportBuildingDataForBuilding(info.ForBuilding)->Type
                                       : info.ForBuilding;
    const glm::vec3 place = buildings->GetBuilding(workplace).WorkerRoot().Position();
    // Even then his parent is the root of ForBuilding, so the place is set as a world position
    // after he is created.
    SceneObject& root = DIContainerShell::Container().Resolve<BuildingsRoot>()->GetRoot(info.ForBuilding);
    auto& view = EngineExtensions::InstantiateSavePosition<BaseWorkerView>(&root, GetPath(info));
    view.SetPosition(ObjectSorterUnitily::SortOrthographic(place));
    view.Init();
    return view;
}

std::string WalkingWorkersPathProvider::Get(const WorkerInfo& info) {
    constexpr int WideYardStage = 3;
    const int stage =
        DIContainerShell::Container().Resolve<BuildingsContainer>()->GetBuildingLevel(info.ForBuilding);
    // The poultry yard at stage 2 gives a path ending in "_path_0", from stage 3 on "_path_1".
    // Other buildings keep 0 at any stage.
    const bool isWideYard = info.ForBuilding == BuildingType::PoultryYard && stage >= WideYardStage;
    return Format("Map/Workers/Paths/{0}_path_{1}", info.GetKey(), isWideYard ? 1 : 0);
}

} // namespace Tallow
