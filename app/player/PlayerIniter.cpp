#include "app/player/PlayerIniter.h"

#include "app/Application.h"
#include "app/map/BaseMapIniter.h"
#include "app/player/SandboxStartUp.h"
#include "data/resources/DaysDataContainer.h"
#include "data/resources/DecorSkinsContainer.h"
#include "data/resources/HomeUpgradeDataContainer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "framework/logging/CrashReportInit.h"
#include "match3/session/Match3Initer.h"
#include "match3/works/WorksRegisteration.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(PlayerIniter);
REGISTER_COMPONENT(PlayerPath);

void PlayerIniter::OnCreated() try {
    EventsBus::Clear(); // first: the services subscribe as they are made
    DIContainerShell::BuildUp(*this);
    WorksRegisteration::Register();
    LocalizationContainer::Init(*LocalizationLoader, LocalizationLanguage::EN);
} catch (...) {
    Application::GiveUp(std::current_exception());
}

void PlayerIniter::OnStarted() try {
    if (Application::Failure()) return;
    EnvironmentSoundController::Init(Reference<IAudioCommandsExecuter>(AudioCommandsExecuter));
    AnalyticsService->Init();
    UserDataContainer->LoadDataFromSave();
    if (UserDataContainer->playerData.Properties().empty()) UserDataContainer->SetDefaultUserData();
    UserDataContainer->UpdateData();
    ResolutionManager->Init();
    DaysDataContainer::Instance()->Init();
    DecorSkinsContainer::Instance()->Init();
    HomeUpgradeDataContainer::Instance()->Init();
    RenderTexturesContainer->Init();
    BuildingsContainer->Init();
    LevelProvider->Init();
    Loyalty->Init();
    BeginSession();
} catch (...) {
    Application::GiveUp(std::current_exception());
}

void PlayerIniter::BeginSession() {
    GeneralData& general = UserDataContainer->generalData;
    general.InitializeDateTime = ServerTime::ToUnixTimeSeconds();
    PlayerEventsReporter->Init();
    ServicesMonoHolder::Instance()->InitContainer();
    Notifications->StartupInitialize();
    Notifications->CheckAndClearNotifications();
    if (!general.GdprAccept()) return;
    AnalyticsService->SetEnableAutoLogAppEvents(true);
    CrashReportInit::SetProperties();
}

void PlayerPath::OnStarted() {
    if (!Application::Failure()) Tasks().Run(MeetServerAndGo());
}

Task<> PlayerPath::MeetServerAndGo() {
    try {
        co_await StartUpWithSandbox();
    } catch (...) {
        ReportError(std::current_exception(), "Meeting the server");
    }
    Go();
}

void PlayerPath::Go() try {
    DIContainerShell::BuildUp(*this);
    if (Level) MovePlayerTo(*Level);
    if (Destination == SceneType::Map) return OpenTown();
    const LevelStart start = LevelStart::Of(Progression->GetLastLevel());
    LevelInfo->SetInfo({start.Building, start.LevelType, start.Level});
    auto initer = std::make_shared<Match3Initer>(start);
    AppScope().Run(LoadSceneCommands->Get<LoadMatch3SceneCommand>()->ExecuteAsync(initer));
} catch (...) {
    Application::GiveUp(std::current_exception());
}

void PlayerPath::MovePlayerTo(int level) {
    UserDataContainer->playerData.SetProperty(GamePropertyNames::Level, level);
    UserDataContainer->playerData.SetProperty(GamePropertyNames::LastPlayerOpenedLevel, level);
    UserDataContainer->decorationSkinsData.Migrate(level);
}

void PlayerPath::OpenTown() {
    auto initer = std::make_shared<BaseMapIniter>();
    AppScope().Run(LoadSceneCommands->Get<LoadMapSceneCommand>()->ExecuteAsync(initer));
}

} // namespace Tallow
