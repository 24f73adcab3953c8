/*
 * Starts the game and sends the player to a level, a choice of replays or the town. PlayerIniter
 * prepares the game when created and starts its services and session when started; PlayerPath then
 * picks the destination, unless a failure is recorded. What is thrown in creation, start or Go
 * ends in Application::GiveUp.
 */
#include "app/player/PlayerIniter.h"

#include "app/Application.h"
#include "app/map/BaseMapIniter.h"
#include "app/player/StoryPast.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/logging/CrashReportInit.h"
#include "match3/session/Match3Initer.h"
#include "ui/IMonetizationService.h"

namespace Tallow {

REGISTER_COMPONENT(PlayerIniter);
REGISTER_COMPONENT(PlayerPath);

void PlayerIniter::OnCreated() try {
    // Made here and kept, because OnStarted calls Start on the same object.
    _gameInitializer.emplace().Prepare();
    DIContainerShell::BuildUp(*this);
} catch (...) {
    Application::GiveUp(std::current_exception());
}

void PlayerIniter::OnStarted() try {
    // After a failed creation the initializer may be missing and the dependencies unfilled, so
    // nothing below may run.
    if (Application::Failure()) return;
    _gameInitializer->Start();
    BuildingsContainer->Init();
    LevelProvider->Init();
    DIContainerShell::Container().Resolve<IMonetizationService>()->Initialize();
    BeginSession();
} catch (...) {
    Application::GiveUp(std::current_exception());
}

void PlayerIniter::BeginSession() {
    GeneralData& general = UserDataContainer->generalData;
    general.InitializeDateTime = ServerTime::ToUnixTimeSeconds();
    DailyBonus->Init();
    Notifications->StartupInitialize();
    Notifications->CheckAndClearNotifications();
    // Without this consent the session still begins, but automatic event logging and the crash
    // report's properties are not set up.
    if (!general.GdprAccept()) return;
    AnalyticsService->SetEnableAutoLogAppEvents(true);
    CrashReportInit::SetProperties();
}

void PlayerPath::OnStarted() {
    if (!Application::Failure()) Go();
}

void PlayerPath::Go() try {
    DIContainerShell::BuildUp(*this);
    // The move comes first, because the choices below may depend on the player's level.
    if (Level) MovePlayerTo(*Level);
    // A Map destination wins even over a replay, while a finished story leads to the town only
    // when no replay is set. With neither, the last level is played.
    if (Destination == SceneType::Map || (!Replay && StoryEnd->IsReached())) return OpenTown();
    if (!Replay) return Play(LevelStart::Of(Progression->GetLastLevel()));
    ReplayPanel& panel = _replayPanel->Instantiate();
    // Bound before the panel makes its offer, so that no choice can be missed.
    panel.Played += Bind(this, &PlayerPath::Play);
    panel.Offer(*Replay);
} catch (...) {
    Application::GiveUp(std::current_exception());
}

void PlayerPath::Play(const LevelStart& start) {
    Progression->SetScope(start.Building == BuildingType::Kitchen ? GameScope::CookingEvent
                                                                  : GameScope::Simple);
    LevelInfo->SetInfo({start.Building, start.LevelType, start.Level});
    auto initer = std::make_shared<Match3Initer>(start);
    // Run in the application's scope, so the loading doesn't depend on the life of this component.
    AppScope().Run(LoadSceneCommands->Get<LoadMatch3SceneCommand>()->ExecuteAsync(initer));
}

void PlayerPath::MovePlayerTo(int level) {
    UserDataContainer->playerData.SetProperty(GamePropertyNames::Level, level);
    // Both properties get the same number: a move to 12 makes 12 the current level and the last
    // opened one too.
    UserDataContainer->playerData.SetProperty(GamePropertyNames::LastPlayerOpenedLevel, level);
    UserDataContainer->decorationSkinsData.Migrate(level);
    // Only a guest is also given a story past, and the greetings are settled after it.
    if (!IsGuest) return;
    StoryPast::Give(*UserDataContainer, level);
    StoryPast::SettleGreetings(*UserDataContainer);
}

void PlayerPath::OpenTown() {
    auto initer = std::make_shared<BaseMapAfterEntrypointIniter>();
    AppScope().Run(LoadSceneCommands->Get<LoadMapSceneCommand>()->ExecuteAsync(initer));
}

} // namespace Tallow
