/*
 * Sets the kitchen up: it points the shared progress wrappers at the kitchen, adds the controllers
 * to the root and starts them, then restores the state of the current level. The later start only
 * waits a moment and announces that the level events are done.
 */
#include "app/map/CookingEventFlow.h"

#include "events/kitchen/scene/CookingEventCharacterController.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "platform/core/Waits.h"
#include "toolkit/audio/music/SceneMusicControllers.h"
#include "town/friends/LivesController.h"
#include "ui/hud/HUDControllers.h"
#include "ui/windows/WindowsController.h"
#include "ui/windows/WindowsWarmUp.h"

namespace Tallow {

void CookingEventFlow::Init(BaseController& root) {
    DIContainerShell::BuildUp(*this);
    // The scopes are set before anything reads a level, so GetCurrentLevel below answers for the
    // kitchen.
    Match3Progression->SetScope(GameScope::CookingEvent);
    MapProgression->SetScope(GameScope::CookingEvent);
    LevelInfo->SetScope(GameScope::CookingEvent);
    MapProgression->OnMapLoaded();
    if (PlayerData& player = UserData->playerData;
        player.GetProperty(GamePropertyNames::CookingEventLevel) == 0)
        player.SetProperty(GamePropertyNames::CookingEventLevel, 1); // he was there

    CreateControllerCommand make;
    root.AddController(make.Create<CookingEventCharacterController>());
    root.AddController(make.Create<WindowsController>());
    root.AddController(make.Create<EventsHUDController>());
    root.AddController(make.Create<LivesController>());
    root.AddController(make.Create<RandomSceneMusicController>(MusicTracks->CookingEventBackgroundTracks()));
    root.Start();

    // Unlike in the town, restoring comes after the controllers have started.
    SaveRestoreCommand->Execute(MapProgression->GetCurrentLevel());
    Guarded("Warming up the windows", [] { CommandsExecuter::Execute<WindowsWarmUpCommand>(); });
}

Task<> CookingEventFlow::StartAwaitable() {
    co_await RealMilliseconds(100);
    EventsBus::Publish(LevelEventsDoneEvent{});
}

} // namespace Tallow
