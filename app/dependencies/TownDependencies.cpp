/*
 * Registers the town map in two groups with different lifetimes. BuildTownMemory covers state such
 * as the camera's and the characters' positions, while BuildTownMap covers the scene's own
 * cameras, roots, views and building logic and is called by MapDependenciesBuilder. Neither
 * function resolves anything from the container.
 */
#include "app/dependencies/TownDependencies.h"

#include "data/economy/AwardsApplyer.h"
#include "data/resources/HomeLevelsProfile.h"
#include "toolkit/controls/RootContainer.h"
#include "town/map/buildings/BuildingBuilder.h"
#include "town/map/buildings/BuildingInProgressController.h"
#include "town/map/buildings/BuildingSelecter.h"
#include "town/map/buildings/BuildingViews.h"
#include "town/map/characters/CharacterPositions.h"
#include "town/map/controllers/AutoShowingObjectsController.h"
#include "town/map/controllers/EpisodeChangesController.h"
#include "town/map/decorations/LoadingArrow.h"
#include "town/map/environment/EnvironmentController.h"
#include "town/map/restore/SaveToGameStateCommand.h"
#include "town/map/transitions/LevelUpMaterialsContainer.h"

namespace Tallow {

// Belongs in a container that stays open between visits. Among the town scene's own registrations,
// the camera state and the positions would end with the scene.
void BuildTownMemory(Container& container) {
    container.RegisterSingleton<CameraStateContainer>();
    container.RegisterSingleton<CharactersPositionsContainer>();
    container.RegisterSingleton<BuildingSoundPlayer>();
    container.RegisterSingleton<AwardsApplyer>();
}

void BuildTownMap(Container& container) {
    constexpr int last = std::numeric_limits<int>::max();
    // Two registrations point at the same scene object, CameraMover: this one gives the cameras
    // through an interface, the next gives the movement controller.
    container.RegisterSceneObject<ICamerasContainer, MapCamerasContainer>("CameraMover");
    container.RegisterSceneObject<CameraMovementController>("CameraMover");
    // IRootContainer is registered twice, and the second argument tells the two apart. The first
    // root uses WorldSpaceUI both as its path and as its key; the other has the path
    // WorldSpaceUI/TooltipContainer and the key WorldTooltipContainer.
    container.RegisterSceneObject<IRootContainer>("WorldSpaceUI", "WorldSpaceUI");
    container.RegisterSceneObject<IRootContainer>("WorldSpaceUI/TooltipContainer", "WorldTooltipContainer");
    container.RegisterSceneObject<LoadingArrow>("ScreenSpaceUI/LoadingArrow");
    container.RegisterSceneObject<LevelUpMaterialsContainer>("GroundLevelUpMaterialsContainer");
    // The first string is the place in the scene and the second the template, so
    // GlobalMap/Buildings is filled from Map/Buildings.
    container.RegisterLazyTemplateObject<BuildingsRoot>("GlobalMap/Buildings", "Map/Buildings", last);
    container.RegisterLazyTemplateObject<EnvironmentController>("GlobalMap/Environment", "Map/Environment",
                                                                last);
    container.RegisterLazyTemplateObject<LightRaysEffectController>("GlobalMap/LightRays", "Map/LightRays",
                                                                    last);
    container.RegisterSingleton<LockersContainer>();
    container.RegisterSingleton<LockerAreaViewsContainer>();
    container.RegisterSingleton<LockerAreaViewsFactory>();

    container.RegisterSingleton<ISaveRestoreCommand, SaveToGameStateCommand>();
    container.RegisterSingleton<NewDayTracker>();
    // Instance() is called right here, so the profile is obtained during registration and not on
    // first use. The container receives a ready object instead of making one.
    container.RegisterSingletonDependentInstance<HomeLevelsProfile>(HomeLevelsProfile::Instance());
    container.RegisterSingleton<EpisodeStateContainer>();
    container.RegisterSingleton<AutoShowingObjectsContainer>();

    container.RegisterSingleton<IBuildingViewsFactory, BuildingViewsFactory>();
    container.RegisterSingleton<BuildingLevelViewFactory>();
    container.RegisterSingleton<BuildingBuilder>();
    container.RegisterSingleton<DelayBuilderActivity>();
    container.RegisterSingleton<BuildingSelecter>();
    container.RegisterSingleton<BuildingInProgressController>();
    container.RegisterSingleton<DecorationController>();
}

} // namespace Tallow
