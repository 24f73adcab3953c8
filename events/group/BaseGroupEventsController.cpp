/*
 * Runs one kind of group event in the town: starts or finishes it, sends the points, and shows its
 * icon and windows. OnStart queues a step and runs Begin, whose Init updates a running event,
 * closes an ended one or looks for a new one. These leave flags such as AutoOpenIntro and
 * AutoOpenRating, which OnStatusUpdated spends when the queue reaches the step. Later news of the
 * connection or configuration passes through Renew and reaches OnStatusUpdated once the screen is
 * clear.
 */
#include "events/group/BaseGroupEventsController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "framework/scenes/SceneLoader.h"
#include "server/api/ConnectionReachability.h"
#include "town/map/InputPause.h"
#include "ui/hud/HUDControllers.h"

namespace Tallow {

BaseGroupEventsDataProvider& BaseGroupEventsController::GroupEventsProvider() const {
    return GroupEventsServerProvider().BaseGroupEventsProvider();
}

void BaseGroupEventsController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    GroupEventsProvider().Update();
    _traits.Log.Info("OnInitialize");
}

void BaseGroupEventsController::OnStart() {
    _traits.Log.Info("OnStart");
    // IsRatingDue compares this with the event's end, to tell whether it ended during this visit.
    _arrival = ServerTime::UtcNow();
    _subscriptions.push_back(
        EventsBus::Listen<StartGroupEventEvent>([this](const StartGroupEventEvent& event) {
            if (event.Type == _traits.EventType) _work.Run(OnStartEvent(event.callback));
        }));
    _subscriptions.push_back(
        EventsBus::Listen<FinishGroupEventEvent>(Bind(this, &BaseGroupEventsController::OnFinished)));
    _subscriptions.push_back(EventsBus::Listen<LoadSceneEvent>([this](const LoadSceneEvent& event) {
        if (event.SceneType == SceneType::Loading) OnStop();
    }));
    _subscriptions.push_back(ConnectionReachability::OnConnectionChanged.Subscribe([this](bool isOnline) {
        _traits.Log.Info(Format("OnConnectionChanged {0}", isOnline));
        if (isOnline) OnNews();
    }));
    _subscriptions.push_back(ServerConfigProvider->ConfigChanged.Subscribe([this] {
        const bool isKnown = HasCurrentEvent() && GroupEventsProvider().IsEventStarted();
        // At the end, who isn't in a group loses the icon: he gets it back if the event goes on.
        if (!isKnown || (!HasOpenIcon() && !GroupEventsServerProvider().IsEventStartedOnServer())) OnNews();
    }));
    // Nothing to start and nothing to finish. The subscriptions above stay, so a later
    // configuration can still bring an event.
    if (!GroupEventsProvider().HasEvents() && GroupEventsProvider().CurrentEventId() == 0) return;
    if (IsResultDue() && ConnectionReachability::InternetConnectionOn()) _result = Visit->Expect();
    // Queued before Begin has done its work; OnStartEvent makes up for that by waiting for
    // InitializationFinished.
    EventsBus::Publish(InsertIntoQueueEvent{std::numeric_limits<int>::max() - 1, _traits.QueueStep});
    _work.Run(Begin());
}

void BaseGroupEventsController::OnStop() {
    _subscriptions.clear();
    _work.Clear();
}

// A level equal to the minimum passes. Whether an event runs at this moment is left to
// TryToStartEvent.
bool BaseGroupEventsController::StartEventGuard() const {
    const int level = UserDataContainer->playerData.GetLevel(), minLevel = GroupEventsProvider().MinLevel();
    if (!GroupEventsProvider().HasEvents())
        _traits.Log.Info("Events == null");
    else if (level < minLevel)
        _traits.Log.Info(Format("level < minLevel, level: {0}, minLevel: {1}", level, minLevel));
    else
        return true;
    return false;
}

bool BaseGroupEventsController::HasCurrentEvent() const {
    return GroupEventsProvider().Events().contains(GroupEventsProvider().CurrentEventId());
}

bool BaseGroupEventsController::IsResultDue() const {
    return HasCurrentEvent() && GroupEventsServerProvider().IsEventStartedOnServer() &&
           GroupEventsProvider().EndTime() <= ServerTime::UtcNow();
}

// The property holds the id last told, so each new event makes the information due again.
bool BaseGroupEventsController::IsInfoDue() const {
    return HasCurrentEvent() && GroupEventsServerProvider().IsEventStartedOnServer() && !IsResultDue() &&
           UserDataContainer->playerData.GetProperty(ToldKey()) != GroupEventsProvider().CurrentEventId();
}

Task<> BaseGroupEventsController::Begin() {
    // Init may choose another current event, so the icon comes after it. The flag is last, because
    // OnStartEvent waits for it.
    co_await Init();
    ShowEventIcon();
    InitializationFinished = true;
}

Task<> BaseGroupEventsController::Init() {
    BaseGroupEventsServerProvider& server = GroupEventsServerProvider();
    const BaseGroupEventsDataProvider& event = GroupEventsProvider();
    _traits.Log.Info(Format("Init IsEventStarted: {0}", event.IsEventStarted()));
    // Fetched before the choice below, which rests on the server's view of the player.
    if (StartEventGuard() && !server.IsDataUpdated() && ConnectionReachability::InternetConnectionOn())
        co_await server.GetData(true);

    const bool isRunning = HasCurrentEvent() && event.EndTime() > ServerTime::UtcNow();
    // Who is in on the server takes part in any case; a start known only locally also needs the
    // right to score or to join.
    const bool takesPart =
        server.IsEventStartedOnServer() || (event.IsEventStarted() && (CanScore() || MayJoin()));
    if (isRunning && takesPart) {
        // Only an untouched event gets the intro, and only in the first Init: a later Renew
        // doesn't ask for it again.
        if (CanScore() && server.GetMyScore() == 0 && event.IsEmpty() && !InitializationFinished)
            AutoOpenIntro = true;
        _traits.Log.Info(Format("Set AutoOpenIntro: {0}", AutoOpenIntro));
        co_await UpdateStatus();
    } else if (IsResultDue()) {
        co_await NoteFinish();
    } else if (GroupEventsProvider().HasEvents()) { // else nothing tells that his event is over
        co_await CheckToStartNewEvent();
    }
}

Task<> BaseGroupEventsController::CheckToStartNewEvent() {
    _traits.Log.Info("CheckToStartNewEvent");
    // Left before the checks, so the player is out of the old event even if no new one can start.
    GroupEventsServerProvider().LeaveEvent();
    if (HasOpenIcon()) LeftIconPanel->DestroyViewByType(_traits.IconType); // the next one has its own
    if (!CanScore() || !StartEventGuard() || !TryToStartEvent()) co_return;
    co_await UpdateStatus();
    if (ConnectionReachability::InternetConnectionOn()) GroupEventsServerProvider().Refresh();
}

bool BaseGroupEventsController::TryToStartEvent() {
    const DateTime now = ServerTime::UtcNow();
    _traits.Log.Info("TryToStartEvent UtcNow: " + ToJson(now));
    for (const auto& [id, event] : GroupEventsProvider().Events()) {
        // Both bounds are excluded: an event from 10:00 to 12:00 is taken neither at 10:00:00
        // sharp nor at 12:00:00.
        if (now <= event.start || event.end <= now || GroupEventsServerProvider().HasInHistory(id)) continue;
        _traits.Log.Info("TryToStartEvent eventData: " + ToJson(event));
        GroupEventsProvider().SetCurrentEventId(id);
        // Asked after the id is set. The answer is both the result and the intro's flag, and the
        // search ends here even if it is false.
        return AutoOpenIntro = GroupEventsProvider().IsEventStarted();
    }
    return false;
}

Task<> BaseGroupEventsController::NoteFinish() {
    const int id = GroupEventsProvider().CurrentEventId();
    if (!ConnectionReachability::InternetConnectionOn()) {
        _traits.Log.Info("No internet connection");
    } else if (GroupEventsServerProvider().HasInHistory(id)) {
        _traits.Log.Info(Format("HasInHistory CurrentEventId: {0}", id));
    } else {
        GroupEventsProvider().EventUserData().ClearPicturePaths();
        co_await ProcessTemp();
        // The last points are sent before the rating is asked for.
        co_await ProcessCurrentCount();
        AutoOpenRating = true; // the window finishes it
    }
}

Task<> BaseGroupEventsController::UpdateStatus() {
    BaseGroupEventsServerProvider& server = GroupEventsServerProvider();
    _traits.Log.Info(Format("UpdateStatus IsEventStartedOnServer: {0}, IsEventStarted: {1}",
                            server.IsEventStartedOnServer(), GroupEventsProvider().IsEventStarted()));
    ShowEventIcon();
    // For a player who isn't in yet this just saves the points; they are sent by
    // ProcessCurrentCount, after StartEvent.
    co_await ProcessTemp();
    if (!server.IsEventStartedOnServer() && GroupEventsProvider().IsEventStarted() && MayJoin() &&
        ConnectionReachability::InternetConnectionOn()) {
        if (co_await server.StartEvent()) AutoOpenRating = true;
    }
    co_await ProcessCurrentCount();
    // With fresh points the count waits for ShowPoints, which changes it together with the
    // floating number.
    if (Icon() && _tempCount == 0) Icon()->UpdateCount();
}

/// The points are saved among the waiting ones before any call: whatever happens then, they are there once.
Task<> BaseGroupEventsController::ProcessTemp() {
    BaseGroupEventsDataProvider& event = GroupEventsProvider();
    BaseGroupEventsServerProvider& server = GroupEventsServerProvider();
    _traits.Log.Info(Format("ProcessTemp WonCount: {0}", event.WonCount()));
    if (event.WonCount() <= 0) co_return;
    // Read before the points are moved, for ShowPoints to display later.
    _tempCount = event.WonCount();
    event.UpdateCurrentCount();
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
    if (!ConnectionReachability::InternetConnectionOn() || !server.IsEventStartedOnServer()) co_return;

    // Taken before the score is sent, to compare with afterwards.
    const int previousPlace = server.GetMyPlace();
    co_await server.UpdateScore();
    co_await server.GetData(true);
    // A smaller place is better: from 5 to 3 is a climb. A previous place of 0 can't give one,
    // since the new place must be at least 1.
    if (const int place = server.GetMyPlace(); place >= 1 && place < previousPlace) {
        AutoOpenRating = true;
        _climb = {.NewPlace = place, .PreviousPlace = previousPlace};
    }
}

Task<> BaseGroupEventsController::ProcessCurrentCount() {
    if (ConnectionReachability::InternetConnectionOn()) co_await GroupEventsServerProvider().UpdateScore();
}

// A locked icon doesn't count as open, which lets ShowEventIcon replace it.
bool BaseGroupEventsController::HasOpenIcon() const {
    const auto* icon = dynamic_cast<BaseIconViewWithLock*>(Icon());
    return icon && !icon->IsLocked();
}

void BaseGroupEventsController::ShowEventIcon() {
    if (!GroupEventsProvider().IsEventStarted() || !HasCurrentEvent() || HasOpenIcon()) return;
    LeftIconPanel->DestroyViewByType(_traits.IconType);
    LeftIconPanel->BuildIcon(_traits.IconType);
}

/// The queue waits for as long as this lasts, and for a slow server only a moment.
Task<> BaseGroupEventsController::OnStartEvent(std::shared_ptr<Subscription> callback) {
    constexpr double Patience = 1500; // milliseconds
    _traits.Log.Info("OnStart" + EnumName(_traits.EventType));
    // After 1500 ms the step goes on with the flags as they are. Begin continues in `_work`, and
    // flags that it sets later stay for the next OnStatusUpdated.
    if (!InitializationFinished)
        co_await FirstOf(Until([this] { return InitializationFinished; }), RealMilliseconds(Patience));
    co_await OnStatusUpdated();
}

Task<> BaseGroupEventsController::OnStatusUpdated() {
    _result.End();
    _traits.Log.Info(Format("AutoOpenIntro: {0}, AutoOpenRating: {1}, IsInfoDue: {2}", AutoOpenIntro,
                            AutoOpenRating, IsInfoDue()));
    co_await ShowPoints();
    if (IsInfoDue() && Visit->HasRoom()) {
        // Noted before the screen opens, so a second pass meanwhile doesn't open it again.
        UserDataContainer->playerData.SetProperty(ToldKey(), GroupEventsProvider().CurrentEventId());
        co_await OpenInfoScreenAwaitable();
    }
    if (std::exchange(AutoOpenIntro, false) && HasCurrentEvent() && Visit->TryInvite())
        co_await OpenIntroWindowAwaitable(); // else at the next visit, unless he has points by then
    // The flag is cleared before the other conditions are tested, so it is spent even if the
    // rating isn't due.
    if (std::exchange(AutoOpenRating, false) && HasCurrentEvent() && IsRatingDue()) co_await ShowRating();
    // A climb that wasn't shown must not turn up in a later rating.
    _climb = {};
}

bool BaseGroupEventsController::IsRatingDue() const {
    const DateTime end = GroupEventsProvider().EndTime();
    const bool isOver = end <= ServerTime::UtcNow();
    if (isOver && Account->State() == AccountState::Asking) return false;
    // An end that came during the visit needs no room: arriving at 11:50, the player sees the
    // rating of an event that ended at 12:00. One that ended at 11:40 needs room.
    return Visit->HasRoom() || (isOver && _arrival < end);
}

Task<> BaseGroupEventsController::ShowPoints() {
    // Taken at once, so that an overlapping call can't float the same points twice. Without an
    // icon just the display is lost; the points are already saved.
    const int count = std::exchange(_tempCount, 0);
    if (count < 1 || !Icon()) co_return;
    const Subscription pause = PauseInput(*InputSystem);
    if (const auto* hud = DIContainerShell::GetControllerByBaseType<HUDController>();
        hud && !hud->HudShown()) {
        EventsBus::Publish(ShowHudEvent{.Value = true});
        co_await RealMilliseconds(500);
    }
    // Asked again, because the icon may have been destroyed during the wait for the HUD.
    if (!Icon()) co_return;
    Icon()->UpdateCount();
    co_await ShowFloatingPoint(Icon()->Object(), count);
}

/// With the finish, if the event's end comes to the window.
Task<> BaseGroupEventsController::ShowRating() {
    // Read before the window opens: the finish may arrive while it is open, and the changed count
    // then shows that no further wait is needed.
    const int endedBefore = _ratingsEnded;
    co_await OpenRatingWindowAwaitable(std::exchange(_climb, {}));
    if (_ratingsEnded == endedBefore) co_await Until([&] { return _ratingsEnded != endedBefore; });
}

Task<> BaseGroupEventsController::OnceClear(Task<> (BaseGroupEventsController::*step)()) {
    // Remembered before the wait, to notice afterwards that the event was changed or finished in
    // the meantime.
    const int id = GroupEventsProvider().CurrentEventId(), endedBefore = _ratingsEnded;
    if (!co_await WaitForClearScreen({})) co_return;
    // A window that was open meanwhile has finished it, or tried to.
    if (id != GroupEventsProvider().CurrentEventId() || _ratingsEnded != endedBefore) co_return;
    if (GroupEventsProvider().EndTime() > ServerTime::UtcNow()) co_return; // it was prolonged meanwhile
    co_await (this->*step)();
    co_await OnStatusUpdated();
}

Task<> BaseGroupEventsController::ShowOnceClear(Task<> step) {
    // The step runs even beneath an open window; just the showing waits. If the screen doesn't
    // clear, the flags stay for a later pass.
    co_await step;
    const bool isClear = co_await WaitForClearScreen({});
    if (isClear) co_await OnStatusUpdated();
}

void BaseGroupEventsController::OnNews() {
    if (StartEventGuard()) _work.Run(ShowOnceClear(Renew()));
}

Task<> BaseGroupEventsController::Renew() {
    co_await GroupEventsServerProvider().GetData(false);
    if (HasCurrentEvent()) GroupEventsProvider().Update(); // the configuration may have come just now
    co_await Init();
}

void BaseGroupEventsController::OnFinished(const FinishGroupEventEvent& event) {
    if (event.Type != _traits.EventType) return;
    _traits.Log.Info(Format("OnFinishBusterEvent finishBoosterEvent: {0}", event.Value));
    // Counted for a failed finish too, or ShowRating would go on waiting.
    ++_ratingsEnded;
    if (!event.Value) return;
    // The rating has just been seen, so a flag set meanwhile is dropped before the next event is
    // looked for.
    AutoOpenRating = false;
    _work.Run(ShowOnceClear(CheckToStartNewEvent()));
}

} // namespace Tallow
