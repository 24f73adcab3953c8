/*
 * Assembles the town under one root and later runs the greeting and the level events. Init goes
 * from scopes to services, offers, controllers and the saved state, and only then starts the root.
 * StartAwaitable follows when the scene can be seen, and once its queue has run out
 * OnQueueExecuted lets go what had to wait. A step run through Step, Add or Guarded may throw
 * without stopping those after it.
 */
#include "app/map/MapFlow.h"

#include "data/economy/LevelWinnings.h"
#include "data/progress/MapProgression.h"
#include "data/resources/HomeLevelsProfile.h"
#include "data/resources/LivesUpdater.h"
#include "data/resources/NewDayController.h"
#include "data/story/BaseSaveRestoreCommand.h"
#include "economy/coupons/CumulativeOfferController.h"
#include "economy/discount/FirstPaymentDiscountEvent.h"
#include "economy/offers/OffersTriggerService.h"
#include "economy/town/OffersMapController.h"
#include "economy/town/StartBundleMapController.h"
#include "economy/vault/CashVaultController.h"
#include "events/announcements/AnnouncementEventController.h"
#include "events/group/GroupEventControllers.h"
#include "events/group/WaterCarrier.h"
#include "events/kitchen/town/CookingEventIconController.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/scenes/SceneLoader.h"
#include "toolkit/audio/music/SceneMusicControllers.h"
#include "town/account/prompt/ForceSocialEvents.h"
#include "town/achievements/AchievementsController.h"
#include "town/amulets/AmuletsOnTheMap.h"
#include "town/boosters/LockedBoostersController.h"
#include "town/dialogues/DialoguesController.h"
#include "town/events/LevelEventsQueueController.h"
#include "town/events/PushNotifications.h"
#include "town/friends/LivesController.h"
#include "town/gifts/daily/DailyBonusEvents.h"
#include "town/gifts/letter/UpdateLetterController.h"
#include "town/gifts/rating/RateUsFlow.h"
#include "town/gifts/treasure/TreasureControllers.h"
#include "town/hud/task/LevelTaskController.h"
#include "town/map/characters/ChracterGreetingsProcessor.h"
#include "town/map/characters/MapCharacterController.h"
#include "town/map/characters/ShowCharactersController.h"
#include "town/map/characters/behaviour/CharacterBehaviourController.h"
#include "town/map/controllers/AutoShowingObjectsController.h"
#include "town/map/controllers/CheckUserNameMapController.h"
#include "town/map/controllers/EpisodeChangesController.h"
#include "town/map/controllers/MapControlsController.h"
#include "town/map/controllers/ScreenShotController.h"
#include "town/map/decorations/DecorationController.h"
#include "town/map/environment/EnvironmentController.h"
#include "town/map/night/NightController.h"
#include "town/map/roads/RoadsSwitchingController.h"
#include "town/windows/start/LevelContextView.h"
#include "town/workers/WorkersOnTheMap.h"
#include "ui/hud/HUDControllers.h"
#include "ui/windows/WindowsController.h"
#include "ui/windows/WindowsWarmUp.h"

namespace Tallow {
namespace {

template <class Service>
Reference<Service> The() {
    // Resolved at each call and not kept, so a step works with what the container holds at that
    // moment.
    return DIContainerShell::Container().Resolve<Service>();
}

/// One step of the flow: a call of a service.
template <class Service>
void Step(void (Service::*step)()) {
    // The service is resolved inside the guard, so a failure to make it is reported under its
    // type's name just like a failure of the call.
    Guarded(TypeName<Service>(), [&] { (The<Service>().Get()->*step)(); });
}

} // namespace

template <class Controller, class... Data>
void MapFlow::Add(Data... data) {
    // If making a controller throws, the root goes without it and the next one is still added.
    // Code that looks a controller up by type therefore relies on this step having worked.
    Guarded("Making " + TypeName<Controller>(),
            [&] { _root->AddController(CreateControllerCommand().Create<Controller>(std::move(data)...)); });
}

void MapFlow::Init(BaseController& root) {
    // A plain pointer, used by Add and again by StartAwaitable. The caller owns the root and must
    // keep it alive while the flow runs.
    _root = &root;
    Step(&LevelWinnings::Settle); // what lasts for a time has waited for the server's
    // Comes before the services and offers, because the current level passed to the DateTime
    // trigger below is read through the scope chosen here.
    SelectMainGame();
    InitServices();
    Guarded("Starting the offers of this visit", [] {
        The<OffersTriggerService>()->CheckTrigger(OfferTriggerType::MapLoading);
        The<OffersTriggerService>()->CheckTrigger(OfferTriggerType::DateTime,
                                                  {The<IMapProgression>()->GetCurrentLevel()});
    });
    // The controllers are only made and added here. They start with the root, after RestoreTown
    // has put the saved state in place.
    AddControllers();
    // Made before the town is restored, but set up only after the root has started. If making it
    // fails, the pointer stays null, and both the placing below and the greeting in StartAwaitable
    // are left out.
    Guarded("Preparing the greeting", [&] { _greetings = std::make_shared<ChracterGreetingsProcessor>(); });
    RestoreTown();
    root.Start();
    if (_greetings) Guarded("Placing the girl", [&] { _greetings->Init(); });
    Guarded("Warming up the windows", [] { CommandsExecuter::Execute<WindowsWarmUpCommand>(); });
    The<InputSystem>()->SetInputActive(true);
    // Init doesn't wait for this to finish. It runs in the flow's own scope, so Dispose can stop
    // it.
    _tasks.Run(ResetGirlAndCamera());
}

void MapFlow::Dispose() {
    // The member is emptied before the service is disposed of, so a second Dispose finds nothing
    // to do here.
    if (_workers) std::exchange(_workers, {})->Dispose();
    _tasks.Clear();
    _startQueue = nullptr;
    _greetings = nullptr;
    // Set only when the queue of level events has run out, so it is still empty if the player
    // leaves earlier.
    if (_treasure) _treasure->Dispose();
}

void MapFlow::SelectMainGame() {
    // CookingEventFlow points these same wrappers at the kitchen, so each visit to the town must
    // set them back. OnMapLoaded comes last and so reaches the main game's progression, not the
    // kitchen's.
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
    // Kept in a member and not run through Step, because Dispose has to shut this service down
    // again.
    _workers = The<WorkersController>();
    _workers->Init();
    Step(&HomeLevelsProfile::OnMapLoaded);
    Step(&LevelContextView::Init);
}

void MapFlow::AddControllers() {
    // StartAwaitable looks this controller up by type to build its queue, so the flow can't do
    // without it.
    Add<LevelEventsQueueController>();
    Add<MapControlsController>();
    Add<EpisodeChangesController>();
    Add<NightController>();
    Add<MapCharacterController>();
    Add<AmuletsAnimationsController>();
    Add<WalkingWorkersController>();
    Add<CharacterBehaviourController>();
    Add<AutoShowingObjectsController>();
    Add<NewDayController>();
    Add<LevelTaskController>();
    Add<LockedBoostersController>();
    Add<MapWindowsController>();
    Add<HUDController>();
    Add<DialoguesController>();
    Add<ShowCharactersController>();
    Add<RoadsSwitchingController>();
    Add<ScreenShotController>();
    Add<MapSceneMusicController>(The<MusicTracksContainer>()->MapTracks());
    Add<MapSceneRiverSoundController>(The<MusicTracksContainer>()->MapRiver());
    Add<MapSceneWaterfallSoundController>(The<MusicTracksContainer>()->MapWaterfall());
    Add<LevelEventsInterrupterController>();
    Add<DailyBonusMapController>();
    Add<StartBundleMapController>();
    Add<UnlockedHelpersController>();
    // BaseMapIniter::PostInit asks the root for this one to detect forced offers, so it must be
    // added before the payments are set up.
    Add<OffersMapController>();
    Add<PushNotificationsMapController>();
    Add<ForceSocialMapController>();
    Add<LivesController>();
    Add<BoosterEventController>();
    Add<WinnersEventController>();
    Add<ForceSocialRewardMapController>();
    Add<CheckUserNameMapController>();
    Add<RateUsMapController>();
    Add<TreasureMapController>();
    Add<FirstPaymentDiscountMapController>();
    Add<AchievementsController>();
    Add<CookingEventIconController>();
    Add<UpdateLetterController>();
    Add<CashVaultController>();
    Add<WinnersEventCharacterController>();
    Add<CumulativeOfferController>();
    Add<AnnouncementEventController>();
}

void MapFlow::RestoreTown() {
    // Buildings, decorations and amulets are set up first, so that the restoring at the end finds
    // them ready.
    Step(&BuildingsContainer::Init);
    Step(&DecorationController::Init);
    Step(&AmuletsController::Init);
    const int level = The<IMapProgression>()->GetCurrentLevel();
    Guarded("Restoring the town", [&] { The<ISaveRestoreCommand>()->Execute(level); });
}

Task<> MapFlow::ResetGirlAndCamera() {
    // Two cases end here without touching the girl: an arrival from the welcome scene, and a
    // CheckCameraReset that answers true.
    if (SceneLoader::Instance()->PrevSceneType == SceneType::Welcome) co_return;
    const auto decorations = The<DecorationController>();
    if (co_await decorations->CheckCameraReset()) co_return;
    // She is put back at her saved position before the immediate camera move, since a move made
    // first could aim at the place she is about to leave.
    The<CharacterMover>()->ResetPositionToSaved(CharacterType::Girl);
    co_await CommandsExecuter::ExecuteAwaitable<MoveToCharacterCommand>(
        MoveToCharacterData{.Speed = CameraSpeed::Immediate}, {});
}

Task<> MapFlow::StartAwaitable() {
    try {
        // The local copy keeps the greeting alive while it is awaited, even if Dispose clears the
        // member meanwhile.
        if (const auto greetings = _greetings) co_await greetings->StartAwaitable();
    } catch (...) {
        // A greeting that fails is reported and goes no further, because the level events below
        // must still run.
        ReportError(std::current_exception(), "The greeting");
    }
    const auto levelEvents = _root->GetController<LevelEventsQueueController>().Result();
    // The runner is held in a member so that it outlives this coroutine while it works through the
    // events. Its callback captures the flow itself, and Dispose drops the runner.
    _startQueue = QueueRunnersFactory().Build({levelEvents}, [this] { OnQueueExecuted(); });
    _startQueue->Run();
}

void MapFlow::OnQueueExecuted() {
    Guarded("Showing a window that has waited", [] { EventsBus::Publish(TryShowWindowEvent{}); });
    Guarded("Watching the chest", [this] {
        _treasure = The<TreasureTimeController>().Get();
        _treasure->Initialize();
    });
    // Published after the two guarded steps, so a failure in either of them doesn't hold this
    // event back.
    EventsBus::Publish(DialogueCompletionEvent{});
}

} // namespace Tallow
