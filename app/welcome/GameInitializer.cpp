#include "app/welcome/GameInitializer.h"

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
#include "platform/core/QLog/LogManager.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

GameInitializer::GameInitializer() {
    if (_isInitialized) return;
    EventsBus::Clear(); // first: the services subscribe as they are made
    CommandsRegistration();
}

void GameInitializer::Prepare() {
    DIContainerShell::BuildUp(*this);
    if (_isInitialized) return;
    LocalizationService->Initialize();
    WorksRegisteration::Register();
    ResolutionManager->Init();
}

void GameInitializer::Start() {
    if (std::exchange(_isInitialized, true)) return;
    GameRun::AtEnd([] { _isInitialized = false; });
    EnvironmentSoundController::Init(Reference<IAudioCommandsExecuter>(AudioCommandsExecuter));
    AnalyticsService->Init();
    SetUserData();
    LocalizationService->SetupAfterInitAppData();
    PlayerEventsReporter->Init();
    ServicesMonoHolder::Instance()->InitContainer();
    ReadConfiguration();
    RenderTexturesContainer->Init();
    Loyalty->Init();
    Achievements->BeginSession();
}

void GameInitializer::SetUserData() {
    const bool isRegistration = DataVersionController->IsRegistration();
    Log().Info(Format("SetUserData IsRegistration: {0}", isRegistration));
    UserData->LoadDataFromSave();
    if (isRegistration) {
        UserData->SetDefaultUserData();
        DataVersionController->CreateData();
        AmplitudeEventsProvider->StartFirstLoading();
    }
    UserData->UpdateData();
}

void GameInitializer::ReadConfiguration() {
    DaysDataContainer::Instance()->Init();
    CookingEventLevelsContainer::Instance()->Init();
    HomeUpgradeDataContainer::Instance()->Init();
    DecorSkinsContainer::Instance()->Init();
}

} // namespace Tallow
