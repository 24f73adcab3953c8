#pragma once
#include "framework/container/DIContainerShell.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/events/EventsBus.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "town/map/buildings/BuildingBuilder.h"
#include "town/map/lockers/LockerAreas.h"
#include "town/map/roads/RoadsSwitchingController.h"

/// Builds in the open town what the story doesn't reach, for tests, pictures and benchmarks.
namespace Tallow::WholeTown {

/// All that stand in the valley.
inline std::vector<BuildingType> Buildings() {
    std::vector<BuildingType> all;
    for (BuildingType type : EnumValues<BuildingType>())
        if (type != BuildingType::None && type != BuildingType::Kitchen) all.push_back(type);
    return all;
}

inline int LastStageOf(BuildingType type) {
    int stage = 0;
    while (Template::Exists(Format("Map/Buildings/{0}/Levels/Level_{1}", EnumName(type), stage + 1))) ++stage;
    return stage;
}

inline BaseBuildingLevelView& StageOf(BuildingType type) {
    return DIContainerShell::Container().Resolve<BuildingsContainer>()->GetBuilding(type).GetLevel();
}

/// Without a show, and from stage 1 on with all its decorations.
inline void ShowStage(BuildingType type, int stage) {
    Container& container = DIContainerShell::Container();
    const auto building = container.Resolve<BuildingsContainer>()->GetBuildingData(type);
    building->Unlocked = true;
    building->Level = stage;
    container.Resolve<BuildingBuilder>()->SilentUpdateBuildingView(type);
    if (stage == 0) return;
    const auto decorations = container.Resolve<DecorationController>();
    for (auto* root : StageOf(type).Object().GetAllInChildren<DecorationRoot>()) {
        const DecorationData decoration{type, root->Index};
        if (decorations->HasSkins(decoration)) decorations->InstantiateSavedSkin(decoration, StageOf(type));
        decorations->OnDecorationAvailable(decoration);
    }
}

/// Lets the builder raise a building to that stage, as a level's event does.
inline Task<> Raise(BuildingType type, int stage) {
    Container& container = DIContainerShell::Container();
    container.Resolve<BuildingsContainer>()->GetBuildingData(type)->Level = stage;
    const CameraZoom zoom = type == BuildingType::Home ? CameraZoom::MiddleFar : CameraZoom::Middle;
    return container.Resolve<BuildingBuilder>()->UpdateBuildingViewAsync(type, {}, zoom, 1);
}

/// Every building in its last stage, no closed area, and the roads to match.
inline void Build() {
    for (BuildingType type : Buildings()) {
        ShowStage(type, LastStageOf(type));
        EventsBus::Publish(HideLockerEvent{type});
    }
    for (auto* road : Scenes::FindComponents<RoadObject>()) road->Object().Destroy();
    const auto roads = CreateControllerCommand().Create<RoadsSwitchingController>();
    roads->Start();
    roads->Dispose();
}

} // namespace Tallow::WholeTown
