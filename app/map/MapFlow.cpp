#include "app/map/MapFlow.h"

#include "data/progress/MapProgression.h"
#include "data/resources/HomeLevelsProfile.h"
#include "data/resources/LivesUpdater.h"
#include "data/resources/NewDayController.h"
#include "data/story/BaseSaveRestoreCommand.h"
#include "data/story/LevelBuilding.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/scenes/SceneLoader.h"
#include "town/dialogues/DialoguesController.h"
#include "town/map/camera/MoveToBuildingCommand.h"
#include "town/map/controllers/AutoShowingObjectsController.h"
#include "town/map/controllers/CheckUserNameMapController.h"
#include "town/map/controllers/EpisodeChangesController.h"
#include "town/map/controllers/MapControlsController.h"
#include "town/map/controllers/ScreenShotController.h"
#include "town/map/decorations/DecorationController.h"
#include "town/map/environment/EnvironmentController.h"
#include "town/map/night/NightController.h"
#include "town/map/roads/RoadsSwitchingController.h"
#include "ui/hud/HUDControllers.h"
#include "ui/windows/WindowsController.h"
#include "ui/windows/WindowsWarmUp.h"

namespace Tallow {
namespace {

template <class Service>
Reference<Service> The() {
    return DIContainerShell::Container().Resolve<Service>();
}

/// One step of the flow: a call of a service.
template <class Service>
void Step(void (Service::*step)()) {
    Guarded(TypeName<Service>(), [&] { (The<Service>().Get()->*step)(); });
}

} // namespace

template <class Controller, class... Data>
void MapFlow::Add(Data... data) {
    Guarded("Making " + TypeName<Controller>(),
            [&] { _root->AddController(CreateControllerCommand().Create<Controller>(std::move(data)...)); });
}

void MapFlow::Init(BaseController& root) {
    _root = &root;
    SelectMainGame();
    InitServices();
    AddControllers();
    RestoreTown();
    root.Start();
    Guarded("Warming up the windows", [] { CommandsExecuter::Execute<WindowsWarmUpCommand>(); });
    The<InputSystem>()->SetInputActive(true);
    _tasks.Run(ResetCamera());
}

void MapFlow::SelectMainGame() {
    The<Match3ProgressionWrapper>()->SetScope(GameScope::Simple);
    The<MapProgressionWrapper>()->SetScope(GameScope::Simple);
    The<CurrentLevelInfoContainerWrapper>()->SetScope(GameScope::Simple);
    The<MapProgressionWrapper>()->OnMapLoaded();
}

void MapFlow::InitServices() {
    Step(&PlayerProfile::Init);
    Step(&LivesUpdater::Init);
    Step(&NewDayTracker::Init);
    Step(&EnvironmentController::Init);
    Step(&HomeLevelsProfile::OnMapLoaded);
}

void MapFlow::AddControllers() {
    Add<MapControlsController>();
    Add<EpisodeChangesController>();
    Add<NightController>();
    Add<AutoShowingObjectsController>();
    Add<NewDayController>();
    Add<MapWindowsController>();
    Add<HUDController>();
    Add<DialoguesController>();
    Add<RoadsSwitchingController>();
    Add<ScreenShotController>();
    Add<CheckUserNameMapController>();
}

void MapFlow::RestoreTown() {
    Step(&BuildingsContainer::Init);
    Step(&DecorationController::Init);
    const int level = The<IMapProgression>()->GetCurrentLevel();
    Guarded("Restoring the town", [&] { The<ISaveRestoreCommand>()->Execute(level); });

    const OnLevelOpenedData opening = LevelBuilding::OpeningOf(level);
    The<CurrentLevelInfoContainerWrapper>()->SetInfo({opening.BuildingType, opening.LevelType, level});
}

Task<> MapFlow::ResetCamera() {
    if (SceneLoader::Instance()->PrevSceneType == SceneType::Welcome) co_return;
    const auto decorations = The<DecorationController>();
    if (co_await decorations->CheckCameraReset()) co_return;
    MoveToBuildingCommand camera;
    const BuildingType building = The<CurrentLevelInfoContainerWrapper>()->Info().BuildingType;
    co_await camera.MoveTo(building, CameraZoom::Middle, CameraSpeed::Immediate, true);
}

Task<> MapFlow::StartAwaitable() {
    EventsBus::Publish(ShowHudEvent{false});
    EventsBus::Publish(ShowHudEvent{true});
    EventsBus::Publish(LevelEventsDoneEvent{});
    co_return;
}

} // namespace Tallow
