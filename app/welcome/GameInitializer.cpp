/*
 * Brings the game up once per run in three stages: the constructor clears the event bus and sees
 * to packs and commands, Prepare fills in the dependencies and readies texts and screen, and Start
 * loads the player and the configuration. All instances share one static flag, which Start raises,
 * so later ones skip this work.
 */
#include "app/welcome/GameInitializer.h"

#include "data/config/PackStore.h"
#include "data/economy/LevelWinnings.h"
#include "data/resources/CookingEventLevelsContainer.h"
#include "data/resources/DaysDataContainer.h"
#include "data/resources/DecorSkinsContainer.h"
#include "data/resources/HomeUpgradeDataContainer.h"
#include "data/state/ServicesMonoHolder.h"
#include "devtools/console/ConsoleCommand.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "match3/works/WorksRegisteration.h"
#include "platform/core/GameRun.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

GameInitializer::GameInitializer() {
    if (_isInitialized) return;
    EventsBus::Clear(); // first: the services subscribe as they are made
    Guarded("Installing late packs", PackStore::InstallKept);
    Guarded("Taking over levels", PackStore::TakeOverLevels);
    CommandsRegistration();
}

void GameInitializer::Prepare() {
    // This stands before the check, so an instance made in a later scene gets its dependencies
    // too.
    DIContainerShell::BuildUp(*this);
    if (_isInitialized) return;
    LocalizationService->Initialize();
    WorksRegisteration::Register();
    ResolutionManager->Init();
}

void GameInitializer::Start() {
    if (std::exchange(_isInitialized, true)) return;
    // Lowers the shared flag when the run ends, so that the next run is initialized in full.
    GameRun::AtEnd([] { _isInitialized = false; });
    EnvironmentSoundController::Init(Reference<IAudioCommandsExecuter>(AudioCommandsExecuter));
    AnalyticsService->Init();
    SetUserData();
    LocalizationService->SetupAfterInitAppData();
    PlayerEventsReporter->Init();
    ServicesMonoHolder::Instance()->InitContainer();
    ReadConfiguration();
    // Resolved only here, when the player's data and the configuration have been read.
    Guarded("Settling the last win",
            [] { DIContainerShell::Container().Resolve<LevelWinnings>()->Settle(); });
    RenderTexturesContainer->Init();
    Loyalty->Init();
    Achievements->BeginSession();
}

void GameInitializer::SetUserData() {
    Log().Info(Format("SetUserData IsRegistration: {0}", DataVersionController->IsRegistration()));
    UserData->LoadDataFromSave();
    // A profile is begun either for a player without a data version or after patchwork
    // preferences; UpdateData then runs in every case.
    if (DataVersionController->IsRegistration() || Preferences::IsPatchwork()) BeginProfile();
    UserData->UpdateData();
}

void GameInitializer::BeginProfile() {
    Log().Info(Format("BeginProfile HasPlayer: {0}", UserData->HasPlayer()));
    // A player who is there keeps his data and only gets a version below. With none, patchwork
    // preferences mean a lost town: the flag is set, for the welcome screen to tell of it, and the
    // data is cleared. Otherwise he starts with the defaults.
    if (!UserData->HasPlayer()) {
        UserData->SetTownLost(Preferences::IsPatchwork());
        if (UserData->IsTownLost())
            UserData->ClearData(false); // what else was found belongs to that town
        else
            UserData->SetDefaultUserData();
        AmplitudeEventsProvider->StartFirstLoading();
    }
    DataVersionController->CreateData();
}

// Static, because the welcome screen calls it again once downloaded packs have changed the
// configuration.
void GameInitializer::ReadConfiguration() {
    DaysDataContainer::Instance()->Init();
    CookingEventLevelsContainer::Instance()->Init();
    HomeUpgradeDataContainer::Instance()->Init();
    DecorSkinsContainer::Instance()->Init();
}

} // namespace Tallow
