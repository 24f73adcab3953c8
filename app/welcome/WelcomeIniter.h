#pragma once
#include "analytics/notifications/NotificationController.h"
#include "app/welcome/GameInitializer.h"
#include "app/welcome/screen/LoadingBarFiller.h"
#include "app/welcome/screen/SignInButtons.h"
#include "app/welcome/screen/WelcomeTips.h"
#include "framework/scenes/SceneLoader.h"
#include "server/auth/StartupAuthorizationService.h"
#include "server/events/GroupEventsServerProviders.h"
#include "server/sync/LevelsConfigProcessor.h"
#include "toolkit/ShadersPreloader.h"
#include "toolkit/audio/music/MusicTracksContainer.h"
#include "toolkit/skeletons/SkeletonPlayerObjects.h"
#include "town/account/CheckGdprState.h"
#include "town/gifts/daily/DailyBonusService.h"

namespace Tallow {

/// The start-up, from the consent to the Play button: it meets the server, fetches new packs and loads the
/// town behind the welcome screen. A step that fails is reported, and the player goes on with what the device
/// has. It stands before everything in its scene that needs a service.
class WelcomeIniter : public Component, public IDependent {
public:
    /// The preference that tells that the player was asked before a download, once and for all.
    static constexpr const char* AppAlreadyLoaded = "AppAlreadyLoaded";

    /// Whether this is the first start of a new player, and not a way back to this screen.
    bool IsFirstVisit() const;
    /// Before the film, which has a tune of its own.
    void StopPlayingSound();
    void OpenSaveProgressWindow();

    void OnCreated() override;
    void OnStarted() override;
    void OnUpdate() override;
    void OnFocus(bool hasFocus) override;
    void OnDestroyed() override;

private:
    /// Whole: what was on the screen stays there until all pictures have come.
    Task<> Appear();
    void BeginSession();
    Task<> OnCheckedGdpr();
    void IntroducePlayer();
    void CheckNewDevice();

    /// The end of the way for a deleted profile.
    void AskForReinstallation();
    Task<> FillLoadingBar();
    /// A server that hasn't told the time by now is waited for no longer.
    void KeepDatesInReach();
    /// Once the server has been asked for his town.
    void TellOfLostTown();
    void StartMusic();
    void ShowDownloadPrompt();
    Task<> DownloadAndPreload();
    Task<> DownloadPacks();
    Task<> PreloadTown();

    Task<> ShowWelcome();
    Task<> PlayOpening();
    void CheckUpdate();
    void CheckBanned();
    void ShowButtons();

    GeneralData& General() const { return UserDataContainer->generalData; }

    Field<Handle<CustomButton>> _informationButton{this, "InformationButton"};
    Field<Handle<CustomButton>> _saveProgressLink{this, "SaveProgressLink"};
    Field<Handle<SaveButton>> _saveButton{this, "SaveButton"};
    Field<Handle<SocialButton>> _socialButton{this, "SocialButton"};
    Field<Handle<AppleButton>> _appleButton{this, "AppleButton"};
    Field<Handle<Animator>> buttonAnimator{this, "ButtonAnimator"};
    Field<Handle<SkeletonPlayerObject>> skeletonPlayerObject{this, "Character"};
    Field<Handle<WelcomeTips>> welcomeTips{this, "Tips"};
    Field<Handle<LoadingBarFiller>> _currentFiller{this, "Filler"};
    Field<float> waitingBeforeShowButtons{this, "WaitingBeforeShowButtons"}; // seconds

    Dependency<Tallow::SceneLoader> SceneLoader{this};
    Dependency<Tallow::MusicTracksContainer> MusicTracksContainer{this};
    Dependency<Tallow::CheckGdprState> CheckGdprState{this};
    Dependency<Tallow::ShadersPreloader> ShadersPreloader{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<StartupAuthorizationService> Authorization{this};
    Dependency<AccountStanding> Account{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::LevelsConfigProcessor> LevelsConfigProcessor{this};
    Dependency<ILevelProvider> LevelProvider{this};
    Dependency<ILocalizationService> LocalizationService{this};
    Dependency<WinnersEventServerDataProvider> WinnersEvent{this};
    Dependency<BoosterEventServerDataProvider> BoosterEvent{this};
    Dependency<Tallow::SignIns> SignIns{this};
    Dependency<DailyBonusService> DailyBonus{this};
    Dependency<Tallow::NotificationController> NotificationController{this};
    Dependency<IAnalyticsService> AnalyticsService{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
    Dependency<Tallow::FacebookAnalyticsEventsProvider> FacebookAnalyticsEventsProvider{this};
    Dependency<Tallow::AppsFlyerEventsProvider> AppsFlyerEventsProvider{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};

    std::optional<GameInitializer> _gameInitializer;
    std::shared_ptr<BaseController> _musicController, _windowsController;
    int _newLevelsPacksCount = 0;
    bool _isStarted = false;
};

} // namespace Tallow
