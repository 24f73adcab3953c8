/*
 * Carries the welcome screen from its creation to the moment its buttons appear. OnCreated
 * prepares the game and OnStarted starts it, begins the session and checks consent; the answer
 * leads to OnCheckedGdpr, which runs the sign-ins, the advertising id and the loading bar
 * together. Behind the bar come authorization, packs and the town's preloading, then ShowWelcome.
 * Optional steps go through TryStep, which reports a failure and lets the start go on, while an
 * exception in OnCreated or OnStarted makes the application give up.
 */
#include "app/welcome/WelcomeIniter.h"

#include "analytics/GAIDResolver.h"
#include "app/Application.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/core/Flow.h"
#include "framework/core/RunningStep.h"
#include "framework/core/ServerTime.h"
#include "framework/logging/CrashReportInit.h"
#include "framework/logging/LogIniter.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/textures/AtlasPage.h"
#include "platform/system/NativeDialog.h"
#include "server/transport/ProxyController.h"
#include "server/transport/SharedStaticData.h"
#include "toolkit/audio/music/SceneMusicControllers.h"
#include "town/account/SaveProgressWindow.h"
#include "ui/windows/WindowsController.h"

#include <boost/crc.hpp>

namespace Tallow {

REGISTER_COMPONENT(WelcomeIniter);

namespace {

using LocalizationExtensions::Localize;

/// A step that the start-up can do without; tells whether it succeeded.
Task<bool> TryStep(std::string name, std::function<Task<>()> step) {
    try {
        RunningStep running(name);
        co_await step();
        co_return true;
    } catch (const CancelledError&) {
        // Cancellation is no failure of the step: it must pass through, or the caller would carry
        // on with work that has been called off.
        throw;
    } catch (...) {
        ReportError(std::current_exception(), name);
        co_return false;
    }
}

Task<> SetUpSignIn(std::string name, ISocialDecorator& signIn) {
    // The result is dropped on purpose, as the game can be played without this sign-in.
    co_await TryStep(name, [&]() -> Task<> {
        if (!signIn.IsInited()) co_await signIn.InitAwaitable();
    });
}

Task<> ResolveAdvertisingId() {
    if (!GAIDResolver::Resolved()) co_await TryStep("Advertising id", GAIDResolver::Resolve);
}

} // namespace

void WelcomeIniter::OnCreated() try {
    Window::SetFrameRate(60);
    _informationButton->AddListener([this] { OpenWindowCommand->Execute<HelpWindowModel>(); });
    _saveProgressLink->AddListener(Bind(this, &WelcomeIniter::OpenSaveProgressWindow));
    _saveButton->Object().SetActive(false);
    _gameInitializer.emplace().Prepare();
    // On the way back from a scene that failed, its services are still there.
    for (SceneType scene : {SceneType::Map, SceneType::Match3, SceneType::CookingEvent})
        DIContainerShell::Container().ClearScope(int(scene));
} catch (...) {
    Application::GiveUp(std::current_exception());
}

void WelcomeIniter::OnStarted() try {
    // A failure in OnCreated may have left the initializer unprepared, so nothing here is
    // attempted after one.
    if (Application::Failure()) return;
    Tasks().Run(Appear());
    ProxyController::Init();
    // Stays set until KeepDatesInReach takes it back, after authorization has been tried.
    ServerTime::SetAwaited(true);
    _gameInitializer->Start();
    // Comes after the initializer's Start, which has loaded the player's data, and before the
    // first use of this object's own services.
    DIContainerShell::BuildUp(*this);
    ShadersPreloader->Preload();
    Log().Info(Format("Start IsFirstSession: {0}", General().IsFirstSession()));
    if (IsFirstVisit()) AmplitudeEventsProvider->FinishFirstLoading();
    welcomeTips->Init();
    BeginSession();
    // The answer may come when this scene is gone, so the callback holds a handle and checks it.
    CheckGdprState->CheckGdpr([self = Handle<WelcomeIniter>(this)] {
        if (self) self->Tasks().Run(self->OnCheckedGdpr());
    });
} catch (...) {
    Application::GiveUp(std::current_exception());
}

void WelcomeIniter::OnUpdate() {
    // Until OnStarted has got as far as BeginSession, SignIns may not be filled in. Afterwards the
    // link follows the sign-ins' state from frame to frame.
    if (_isStarted)
        _saveProgressLink->Object().SetActive(SignIns->Fb->CanLogIn() || SignIns->Apple->CanLogIn());
}

Task<> WelcomeIniter::Appear() {
    // Held as a local, so the freeze lasts until the pages have arrived and this coroutine ends.
    const Subscription still = Window::Freeze();
    co_await NextFrame(); // the question for his consent is laid out
    co_await AtlasPage::KeepShown();
    co_await AtlasPage::Arrive();
}

bool WelcomeIniter::IsFirstVisit() const {
    // Coming back from another scene during the first session is not a first visit, so the film
    // isn't played again.
    return General().IsFirstSession() && SceneLoader->PrevSceneType == SceneType::None;
}

void WelcomeIniter::BeginSession() {
    _isStarted = true;
    General().InitializeDateTime = ServerTime::ToUnixTimeSeconds();
    UserDataContainer->offers.ResetOffersWindowsOpenValue();
    // While the account is moving, both events are given no data instead of the player's.
    const bool isExternal = Account->State() == AccountState::Moving;
    WinnersEvent->SetData(isExternal ? std::nullopt
                                     : UserDataContainer->winnersGoldEventData.GroupEventObject());
    BoosterEvent->SetData(isExternal ? std::nullopt : UserDataContainer->boosterEventData.GroupEventObject());
}

Task<> WelcomeIniter::OnCheckedGdpr() {
    // Before the town is loaded: it keeps the shade that it finds now.
    _windowsController = CreateControllerCommand().Create<WindowsController>();
    _windowsController->Start();
    if (ProfileDeletion::IsDone()) co_return AskForReinstallation();

    Log().Info(Format("OnCheckedGdpr GdprAccept: {0}", General().GdprAccept()));
    // Getting here counts as consent: the flag is set if it wasn't yet, and saved before any
    // sign-in begins.
    if (!General().GdprAccept()) {
        Log().Info("OnCheckedGdpr gdpr apply");
        General().SetGdprAccept(true);
    }
    UserDataContainer->SaveChangedData();
    Log().Info("OnCheckedGdpr gdps done");

    Task<> social = SetUpSignIn("Social sign-in", *SignIns->Fb);
    Task<> apple = SetUpSignIn("Second sign-in", *SignIns->Apple);
    // All four must end before the player is introduced. When the download prompt is shown,
    // FillLoadingBar ends at once, so the introduction doesn't wait for that download.
    co_await AllOf(std::move(social), std::move(apple), ResolveAdvertisingId(), FillLoadingBar());
    // Asked a second time, because a deletion may have been completed during authorization.
    if (!ProfileDeletion::IsDone()) IntroducePlayer();
}

void WelcomeIniter::AskForReinstallation() {
    _currentFiller->Object().SetActive(false);
    OpenWindowCommand->Execute<ReinstallAppWindowModel>();
}

void WelcomeIniter::IntroducePlayer() {
    _socialButton->CheckButtonState();
    AnalyticsService->SetEnableAutoLogAppEvents(true);
    AmplitudeEventsProvider->LogAppOpenEvent();
    AnalyticsService->SetUserProperties();
    CheckNewDevice();
    CrashReportInit::SetProperties();
    LogIniter::SetProperties();
}

void WelcomeIniter::CheckNewDevice() {
    // The platform's id as the credentials keep it: asked for anew, it is another one each time.
    const std::string platformUserId = CredentialsService->GetCredentials().DeviceId;
    boost::crc_32_type hash;
    // The id is kept as the decimal text of its CRC-32, not as it is: the bytes "123456789" would
    // give "3421780262".
    hash.process_bytes(platformUserId.data(), platformUserId.size());
    const std::string deviceId = platformUserId.empty() ? "" : std::to_string(hash.checksum());
    Log().Debug("CheckNewDevice PlatformUserId: " + deviceId + ", LastDeviceId: " + General().LastDeviceId());
    if (deviceId == General().LastDeviceId()) return;
    AppsFlyerEventsProvider->LogNewDevice();
    General().SetLastDeviceId(deviceId);
    // Saved at once, so that the next start finds the same id and doesn't log a new device again.
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

Task<> WelcomeIniter::FillLoadingBar() {
    auto authorize = [this]() -> Task<> {
        // The levels are read here only if authorization failed; on success the step ends at once.
        if (co_await TryStep("Authorization", [this] { return Authorization->Initialize(); })) co_return;
        Guarded("Reading the levels", [this] { LevelProvider->Init(); });
    };
    Flow flow({}, "Wait loading");
    flow.WithVoid([this] { _currentFiller->StartFilling(); }).WithTask(authorize).WithVoid([this] {
        Guarded("The welcome music", [this] { StartMusic(); });
    });
    // Filling, authorization and music follow one another, so everything below knows how
    // authorization went.
    co_await flow.Run();
    KeepDatesInReach();
    if (ProfileDeletion::IsDone()) // only now: the farewell has opened by itself
        co_return _currentFiller->Object().SetActive(false);
    TellOfLostTown();

    // The count is taken only from a search that succeeded.
    if (co_await TryStep("Looking for packs", [this] { return LevelsConfigProcessor->Process(); }))
        _newLevelsPacksCount = LevelsConfigProcessor->NewPacksCount();
    // The prompt is shown once per installation's preferences. With 3 new packs and no mark yet
    // the player is asked, and the button continues the loading; with the mark at 1, the same 3
    // packs are downloaded without a question.
    if (_newLevelsPacksCount > 0 && Preferences::GetInt(AppAlreadyLoaded) != 1)
        co_return ShowDownloadPrompt();
    co_await DownloadAndPreload();
}

void WelcomeIniter::KeepDatesInReach() {
    ServerTime::SetAwaited(false);
    UserDataContainer->KeepInReach();
}

void WelcomeIniter::TellOfLostTown() {
    if (!UserDataContainer->IsTownLost()) return;
    NativeDialog::Show(
        Localize("town_lost_title"), Format(Localize("town_lost_text"), Files::DataFolder().string()),
        {{Localize("save_failed_button"), [player = Handle<Tallow::UserDataContainer>(&*UserDataContainer)] {
              if (player) player->SetTownLost(false);
          }}});
}

void WelcomeIniter::StartMusic() {
    _musicController = CreateControllerCommand().Create<RandomSceneMusicController>(
        MusicTracksContainer->WelcomeBackgroundTracks());
    _musicController->Start();
}

void WelcomeIniter::ShowDownloadPrompt() {
    // Written before the dialog opens, so quitting while it is open doesn't bring it back at the
    // next start.
    Preferences::SetInt(AppAlreadyLoaded, 1);
    Preferences::Save();
    auto download = [self = Handle<WelcomeIniter>(this)] {
        if (self) self->Tasks().Run(self->DownloadAndPreload());
    };
    NativeDialog::Show(
        Localize("attention_key"),
        Format(Localize("warning_window_description_key"), LevelsConfigProcessor->DataPacksSize()),
        {{Localize("ok_message_alert_button"), download}});
}

Task<> WelcomeIniter::DownloadAndPreload() {
    if (_newLevelsPacksCount > 0) {
        // The bar is completed first because the packs use it for their own progress; afterwards
        // it starts anew for the town. A failed download is reported and the loading goes on.
        co_await _currentFiller->FinishFilling(false);
        co_await TryStep("Downloading packs", [this] { return DownloadPacks(); });
        _currentFiller->StartFilling();
    }
    co_await PreloadTown();
    // Runs as a task of its own, so the daily bonus and the notifications needn't wait for the
    // title's animation.
    Tasks().Run(ShowWelcome());
    Guarded("The daily bonus", [this] { DailyBonus->Init(); });
    Guarded("The notifications", [this] { NotificationController->StartupInitialize(); });
}

Task<> WelcomeIniter::DownloadPacks() {
    co_await LevelsConfigProcessor->DownloadPacks(
        [this](int number) { _currentFiller->StartPackFillings(number, _newLevelsPacksCount); });
    // The new packs may change configuration, levels and texts, all of which were read earlier, so
    // each is read again.
    GameInitializer::ReadConfiguration();
    LevelProvider->Init();
    LocalizationService->ReadTexts();
}

Task<> WelcomeIniter::PreloadTown() {
    auto preload = [this] { return SceneLoader->PreloadSceneSilently(SceneType::Map); };
    // There is no way on without the town, so this repeats until it succeeds. Each failure waits
    // for the player's button, which keeps the loop from retrying without pause; a cancellation
    // leaves it through TryStep's rethrow.
    while (!co_await TryStep("Preloading the town", preload)) {
        Completion<> answer;
        NativeDialog::Show(Localize("town_failed_title"), Localize("town_failed_message"),
                           {{Localize("town_failed_button"), [answer] { answer.Set(); }}});
        co_await answer;
    }
}

Task<> WelcomeIniter::ShowWelcome() {
    Guarded("The activation", [this] { FacebookAnalyticsEventsProvider->LogAppActivate(); });
    // A failed animation is only reported, so the checks and the buttons still get their turn.
    co_await TryStep("The title's opening", [this] { return PlayOpening(); });
    _currentFiller->Object().SetActive(false);
    Guarded("Looking for an update", [this] { CheckUpdate(); });
    Guarded("Looking for a ban", [this] { CheckBanned(); });
    ShowButtons();
}

Task<> WelcomeIniter::PlayOpening() {
    Flow flow({}, "Show welcome animation");
    // In sequence: the bar runs to its end, the animation starts, and a pause leaves it time
    // before the buttons come.
    flow.WithTask([this] { return _currentFiller->FinishFilling(true); })
        .WithVoid([this] { skeletonPlayerObject->StartAnimation(); })
        .WithTask([this]() -> Task<> { co_await Seconds(waitingBeforeShowButtons); });
    co_await flow.Run();
}

void WelcomeIniter::CheckUpdate() {
    const bool isVersionKnown = !SharedStaticData::LastClientVersion.empty();
    // A ban holds back the window that a known version alone would open, but not the one for
    // IsUpdatedApp: with IsUpdatedApp 0 and IsUserBanned 1 only the ban's window appears, with
    // both at 1 both do.
    if (General().IsUpdatedApp > 0 || (General().IsUserBanned == 0 && isVersionKnown))
        OpenWindowCommand->Execute<UpdateAppWindowModel>(isVersionKnown);
}

void WelcomeIniter::CheckBanned() {
    if (General().IsUserBanned > 0) OpenWindowCommand->Execute<UserBannedWindowModel>();
}

void WelcomeIniter::ShowButtons() {
    // The buttons stay away if either value is set, which leaves the player no way into the town
    // from here.
    if (General().IsUpdatedApp == 0 && General().IsUserBanned == 0) buttonAnimator->SetTrigger("Start");
}

void WelcomeIniter::StopPlayingSound() {
    // Either controller may not exist yet, depending on how far the loading got. They are only
    // stopped here; OnDestroyed disposes of them.
    for (const auto& controller : {_musicController, _windowsController})
        if (controller) controller->Stop();
}

void WelcomeIniter::OpenSaveProgressWindow() {
    OpenWindowCommand->Execute<SaveProgressWindowModel>(
        {.HasFb = SignIns->Fb->CanLogIn(),
         .HasApple = SignIns->Apple->CanLogIn(),
         .OnFbButtonClicked = Bind(_socialButton.Value.Get(), &SocialButton::SocialButtonListener),
         .OnAppleButtonClicked = Bind(_appleButton.Value.Get(), &AppleButton::AppleButtonListener)});
}

void WelcomeIniter::OnFocus(bool hasFocus) {
    // The focus can change before the session has begun, when the analytics provider may not be
    // filled in.
    if (!_isStarted) return;
    hasFocus ? AmplitudeEventsProvider->LogSessionStartCommonEvent("homescreen")
             : AmplitudeEventsProvider->LogSessionEndCommonEvent("welcome");
}

void WelcomeIniter::OnDestroyed() {
    for (const auto& controller : {_musicController, _windowsController})
        if (controller) controller->Dispose();
}

} // namespace Tallow
