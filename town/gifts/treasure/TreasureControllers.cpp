/*
 * Leads long-standing players through a chest that opens after a wait. On entering the map,
 * TreasureMapController picks the stage from the stored ready time: 0 means the wait hasn't begun,
 * a future time that it is running, a past one that the reward can be fetched.
 * TreasureTimeController covers a wait that runs out during the visit, by checking the clock each
 * second and offering the reward once. Both rely on IsOwedChest and the same starting level.
 */
#include "town/gifts/treasure/TreasureControllers.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/Version.h"
#include "town/gifts/treasure/TreasureWindows.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

namespace {

constexpr int StartEventLevel = 4;
constexpr const char* InitialEventVersion = "2.0.0";

/// He is one of those who get a chest, and hasn't emptied it.
bool IsOwedChest(const GeneralData& general) {
    if (general.IsGettingTreasure() || general.InitialClientVersion.empty()) return false;
    // The limit itself counts: players who began with 1.9.3 or 2.0.0 qualify, those who began with
    // 2.0.1 don't.
    return ParseVersion(general.InitialClientVersion) <= ParseVersion(InitialEventVersion);
}

void InsertChestEvent(LevelEventType type, const char* logLine) {
    Log().Info(logLine);
    EventsBus::Publish(InsertIntoQueueEvent{0, {.Type = type, .SortingLayer = SortableQueueLayers::Empty}});
}

} // namespace

void TreasureMapController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void TreasureMapController::OnStart() {
    GeneralData& general = UserData->generalData;
    if (!IsOwedChest(general)) return;
    const int level = UserData->playerData.GetLevel(), readyTime = general.ReadyTreasureTime();
    Log().Info(Format("OnStart level: {0}, StartEventLevel: {1}", level, StartEventLevel));
    if (level < StartEventLevel) return;
    Log().Info(Format("ReadyTreasureTime: {0}", readyTime));
    // The test for 0 is needed because the current time is past 0 as well, and a wait that hasn't
    // begun would pass for a finished one.
    if (readyTime != 0 && ServerTime::ToUnixTimeSeconds() >= readyTime)
        return InsertChestEvent(LevelEventType::TreasureGetRewardEvent, "SendGetRewardLevelEvent");

    // Set in both branches below, so a player who has just been sent the start event isn't also
    // shown the waiting window later in the session.
    const bool wasShown = std::exchange(general.ShowedFirstTimeOnGameSession, true);
    if (readyTime == 0) {
        InsertChestEvent(LevelEventType::TreasureLevelEvent, "SendStartLevelEvent");
    } else {
        if (!wasShown) InsertChestEvent(LevelEventType::ShowTreasureWindowEvent, "SendShowTreasureWindow");
        Icons->BuildIcon(IconTypes::Treasure);
    }
    Chest->Get();
}

void TreasureTimeController::Initialize() {
    const GeneralData& general = UserData->generalData;
    // Nothing is subscribed unless a wait has been started, so the handlers can count on a ready
    // time other than 0.
    if (_isOffered || !IsOwedChest(general) || general.ReadyTreasureTime() == 0 ||
        UserData->playerData.GetLevel() < StartEventLevel)
        return;
    _clicks = Chest->Get().OnClickObject.Subscribe([this] { OnTreasureClick(); });
    _ticks = Timers->OnSecondTick.Subscribe([this] { TimerManagerOnSecondTick(); });
}

void TreasureTimeController::Dispose() {
    _ticks.End();
    _clicks.End();
    _tasks.Clear();
    Chest->DestroyObject();
}

Task<> TreasureTimeController::OfferReward() {
    // Ends the ticks before the window opens, so the next second can't start another offer.
    // _isOffered also keeps a later Initialize from subscribing again.
    _ticks.End();
    if (UserData->generalData.IsGettingTreasure() || std::exchange(_isOffered, true)) co_return;
    co_await Windows->ExecuteAndWaitClosed<TreasureReadyWindowModel>();
}

void TreasureTimeController::TimerManagerOnSecondTick() {
    if (ServerTime::ToUnixTimeSeconds() <= UserData->generalData.ReadyTreasureTime()) return;
    // The ticks go on after this return, so the check is repeated each second until the windows
    // are idle.
    if (!WindowsController::Current()->IsIdle()) return; // it can wait for what the player is doing
    Log().Info("ReadyTreasureTime");
    _tasks.Run(OfferReward());
}

void TreasureTimeController::OnTreasureClick() {
    const GeneralData& general = UserData->generalData;
    // Opens the waiting window only while time is left: with a ready time of 1000, a click at 999
    // opens it and one at 1000 doesn't.
    if (!general.IsGettingTreasure() && ServerTime::ToUnixTimeSeconds() < general.ReadyTreasureTime())
        Windows->Execute<TreasureWindowModel>();
}

} // namespace Tallow
