/*
 * Keeps the player's session and profile dates and derives ages and waiting times from them.
 * CreateData begins a profile, UpdateData begins each session, and Clear starts the profile over
 * while carrying some values across. All times come from the server clock, so MoveSession and
 * KeepInReach adjust stored dates to it.
 */
#include "data/state/sections/GeneralData.h"

#include "data/config/packs/ForceSocialConfig.h"
#include "data/config/packs/TreasureConfig.h"
#include "data/state/sections/Dates.h"
#include "platform/core/AppVersion.h"
#include "platform/core/Numbers.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

namespace {

constexpr int Day = 24 * 60 * 60;
int Now() { return ServerTime::ToUnixTimeSeconds(); }

} // namespace

void GeneralData::SetIsDisableNotifications(bool isDisabled) {
    Log().Info(Format("disable notification property : {0}", isDisabled));
    Store(_isDisableNotifications, isDisabled);
}

void GeneralData::SetDataChanged(bool isChanged) {
    // Only the step from unchanged to changed marks the section. Repeating it or clearing the flag
    // doesn't.
    bool isNews = isChanged && !DataChanged();
    dataChanged = isChanged;
    if (isNews) Invalidate();
}

void GeneralData::SetFirstTimeNotificationDate(int date) {
    if (_firstTimeNotificationDate == 0) Store(_firstTimeNotificationDate, date);
}

void GeneralData::UpdateData(int playerLevel) {
    Log().Info(Format("UpdateData playerLevel: {0}", playerLevel));
    // Must be tested before the counter goes up, as 0 is what tells the first session.
    if (RunCounter == 0) {
        _currentLanguage = SystemLanguage::Unknown;
        _isFirstSession = true;
    }
    RunCounter = LimitedSum(RunCounter, 1);
    // The old start has to be saved before it is overwritten, because the activity check below
    // needs it. A player is active if that session began less than seven days ago.
    _prevSessionStartTime = StartSessionTime;
    StartSessionTime = Now();
    StartSessionLevel = playerLevel;
    _isActiveUser = _prevSessionStartTime > Now() - 7 * Day;
    Invalidate();
}

void GeneralData::MoveSession(int seconds) {
    // Both starts move with the clock, so the length stays the same: a session from 1000 to 1100
    // that is moved by 50 runs from 1050 to 1150, still 100 seconds.
    for (int* start : {&StartSessionTime, &InitializeDateTime}) *start = LimitedSum(*start, seconds);
}

void GeneralData::CreateData() {
    Log().Info("CreateData");
    _isActiveUser = true;
    _isDisableNotifications = 1;
    RegistrationTime = Now();
    InitialClientVersion = AppVersion();
    Invalidate();
}

void GeneralData::Clear(bool oblivion) {
    // Holds the old values while Reset puts this section back to its defaults.
    GeneralData old;
    old.Adopt(*this);
    Reset();
    // What belongs to the device and to this session stays.
    StartSessionTime = old.StartSessionTime;
    StartSessionLevel = old.StartSessionLevel;
    lastSynchronizationTime = old.lastSynchronizationTime;
    lastDeviceId = old.lastDeviceId;
    firstTimeWorkerActivate = old.firstTimeWorkerActivate;
    playTime = old.playTime;
    migrationAuthV2Done = old.migrationAuthV2Done;
    // Consent outlives a normal clear but not oblivion.
    if (!oblivion) gdprAccept = old.gdprAccept;

    _isActiveUser = true;
    _isDisableNotifications = 1;
    dataChanged = 1;
    RegistrationTime = Now();
    InitialClientVersion = AppVersion();
    Invalidate();
}

void GeneralData::KeepInReach() {
    // These three are dates of past events, the feedback one too despite its name. One in the
    // future would, for instance, block feedback until the clock caught up.
    for (int* past : {&RegistrationTime, &forceSupportTime, &_timeFromLastSendFeedBack}) Limit(*past, Now());
    // discardTime is in days, so 3 allows at most 259200 seconds from now. Waits that are over are
    // left alone.
    if (nextTimeForce > Now()) Limit(nextTimeForce, LatestEnd(&ForceSocialConfig::discardTime, Day));
    if (_readyTreasureTime > Now()) Limit(_readyTreasureTime, LatestEnd(&TreasureConfig::Duration));
}

void GeneralData::RecalcPlayTime() { Store(playTime, playTime + GetSessionTime()); }

void GeneralData::SetTimeFromLastSendFeedBack() { Store(_timeFromLastSendFeedBack, Now()); }
bool GeneralData::ReadyToSendFeedBack() const { return _timeFromLastSendFeedBack < Now() - 60; }
bool GeneralData::HasJustSentFeedBack() const { return _timeFromLastSendFeedBack > Now() - Day; }
int GeneralData::GetLifeTimeSeconds() const { return Now() - std::max(RegistrationTime, 0); }
int GeneralData::GetSessionTime() const { return Now() - StartSessionTime; }
// Counts full 24-hour spans since registration, not calendar days: 90000 seconds give 1 + 1 = day
// 2.
int GeneralData::GetDayInGame() const { return GetLifeTimeSeconds() / Day + 1; }

} // namespace Tallow
