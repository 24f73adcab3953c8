#pragma once
#include "data/state/AbstractUserData.h"
#include "framework/localization/LocalizationService.h"
#include "framework/logging/ReportSources.h"

namespace Tallow {

/// The social network that a profile is bound to.
enum class SignInPlatform { None = 0, Fb = 1, Apple = 2 };
BOOST_DESCRIBE_ENUM(SignInPlatform, None, Fb, Apple)

/// Sessions, consent, sign-in and the state of the game's prompts. Times are int dates, durations seconds.
class GeneralData : public UserData<GeneralData>, public IPlayerLanguage, public IPlayerConsent {
public:
    // Written without marking the section.
    int RunCounter = 0;
    int RegistrationTime = 0;
    int StartSessionTime = 0;
    int StartSessionLevel = 0;
    int AttemptFromLevel = 0;
    int AttemptFromCookingEventLevel = 0;
    std::string InitialClientVersion;

    USER_PROPERTY(int, LastSynchronizationTime, lastSynchronizationTime)
    USER_PROPERTY(std::string, LastDeviceId, lastDeviceId)
    USER_PROPERTY(int, PlayTime, playTime)
    USER_PROPERTY(int, CountSkipForceSupport, countSkipForceSupport)
    USER_PROPERTY(int, ForceSupportTime, forceSupportTime)
    USER_PROPERTY(int, NextTimeForce, nextTimeForce)
    USER_PROPERTY(int, RateStep, _rateStep)
    USER_PROPERTY(int, ReadyTreasureTime, _readyTreasureTime)
    USER_PROPERTY(int, StartedTreasurePlayTime, _startedTreasurePlayTime)
    USER_PROPERTY(int, OpenedSupportWorker, _openedSupportWorker)
    USER_PROPERTY(std::string, PreviousAndroidClientVersion, _previousAndroidClientVersion)
    USER_PROPERTY(std::string, PreviousIosClientVersion, _previousIosClientVersion)
    SystemLanguage CurrentLanguage() const override { return _currentLanguage; }
    void SetCurrentLanguage(SystemLanguage language) override { Store(_currentLanguage, language); }
    USER_PROPERTY(SignInPlatform, WasBindPlatform, wasBindPlatform)
    bool GdprAccept() const override { return gdprAccept == 1; }
    void SetGdprAccept(bool isAccepted) { Store(gdprAccept, isAccepted); }
    USER_PROPERTY(bool, WasLogin, wasLogin)
    USER_PROPERTY(bool, MigrationAuthV2Done, migrationAuthV2Done)
    USER_PROPERTY(bool, FirstForceComplete, firstForce)
    USER_PROPERTY(bool, GetSocialReward, getSocialReward)
    USER_PROPERTY(bool, ActivateNotification, activateNotification)
    USER_PROPERTY(bool, IsFirstTimeWorkerActivate, firstTimeWorkerActivate)
    USER_PROPERTY(bool, IsCompelteRateApp, _isCompleteRateApp)
    USER_PROPERTY(bool, IsGettingTreasure, _isGettingTreasure)
    /// Friends' lives that the server was asked to open: the answer may be lost, or come after a restart.
    USER_PROPERTY(std::vector<int>, AwaitedLives, _awaitedLives)
    /// The last ones that have come: another device may await them still.
    USER_PROPERTY(std::vector<int>, ReceivedLives, _receivedLives)
    bool IsDisableNotifications() const { return _isDisableNotifications == 1; }
    void SetIsDisableNotifications(bool isDisabled);

    /// Whether the state has changed since it was last sent to the server.
    bool DataChanged() const { return dataChanged > 0; }
    void SetDataChanged(bool isChanged);
    int FirstTimeNotificationDate() const { return _firstTimeNotificationDate; }
    /// Only the first date is kept.
    void SetFirstTimeNotificationDate(int date);

    // Of this run only.
    int InitializeDateTime = 0;
    bool ShowedFirstTimeOnGameSession = false;
    int IsUpdatedApp = 0;
    int IsUserBanned = 0;
    bool IsActiveUser() const { return _isActiveUser; }
    int PrevSessionStartTime() const { return _prevSessionStartTime; }
    bool IsFirstSession() const { return _isFirstSession; }

    /// A session begins.
    void UpdateData(int playerLevel);
    /// The clock was put right by so many seconds, which the session hasn't lasted.
    void MoveSession(int seconds);
    /// A profile begins.
    void CreateData();
    void Clear(bool oblivion) override;
    void KeepInReach() override;

    void RecalcPlayTime();
    void SetTimeFromLastSendFeedBack();
    /// One feedback a minute.
    bool ReadyToSendFeedBack() const;
    /// Or has tried to, within a day.
    bool HasJustSentFeedBack() const;
    int GetLifeTimeSeconds() const;
    int GetLifeTimeMinutes() const { return GetLifeTimeSeconds() / 60; }
    int GetPlayTimeMinutes() const { return playTime / 60; }
    int GetSessionTime() const;
    /// 1 on the day of registration.
    int GetDayInGame() const;

private:
    int dataChanged = 0;
    int lastSynchronizationTime = 0;
    std::string lastDeviceId;
    int gdprAccept = 0;
    int firstTimeWorkerActivate = 0;
    int forceSupportTime = 0, countSkipForceSupport = 0;
    int playTime = 0;
    int wasLogin = 0, wasBindPlatform = 0, migrationAuthV2Done = 0;
    int firstForce = 0, getSocialReward = 0, nextTimeForce = 0;
    int _firstTimeNotificationDate = 0, activateNotification = 0, _isDisableNotifications = 0;
    SystemLanguage _currentLanguage = SystemLanguage::Unknown;
    int _isCompleteRateApp = 0, _rateStep = 0;
    int _isGettingTreasure = 0, _readyTreasureTime = 0, _startedTreasurePlayTime = 0;
    int _openedSupportWorker = -1; // none
    int _timeFromLastSendFeedBack = 0;
    std::string _previousAndroidClientVersion, _previousIosClientVersion;
    std::vector<int> _awaitedLives, _receivedLives;

    bool _isActiveUser = false;
    int _prevSessionStartTime = 0;
    bool _isFirstSession = false;

    BOOST_DESCRIBE_CLASS(GeneralData, (),
                         (RunCounter, RegistrationTime, StartSessionTime, StartSessionLevel, AttemptFromLevel,
                          AttemptFromCookingEventLevel, InitialClientVersion),
                         (),
                         (dataChanged, lastSynchronizationTime, lastDeviceId, gdprAccept,
                          firstTimeWorkerActivate, forceSupportTime, countSkipForceSupport, playTime,
                          wasLogin, wasBindPlatform, migrationAuthV2Done, firstForce, getSocialReward,
                          nextTimeForce, _firstTimeNotificationDate, activateNotification,
                          _isDisableNotifications, _currentLanguage, _isCompleteRateApp, _rateStep,
                          _isGettingTreasure, _readyTreasureTime, _startedTreasurePlayTime,
                          _openedSupportWorker, _timeFromLastSendFeedBack, _previousAndroidClientVersion,
                          _previousIosClientVersion, _awaitedLives, _receivedLives))
};

} // namespace Tallow
