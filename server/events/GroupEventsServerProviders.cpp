/*
 * Keeps the player's part in a competition in step with the server: his group, his score and his
 * place at the end. What the server tells of a group comes in through SetData, which replaces
 * `_data`, completes a joining and saves. StartEvent, UpdateScore and FinishEvent take turns
 * through InTurn, but a refresh or a departure may still come in between. That is why GetData,
 * Start and SendScore compare `_departures` before and after a request and drop an answer that has
 * come too late.
 */
#include "server/events/GroupEventsServerProviders.h"

#include "server/api/ReportFailure.h"
#include "server/api/ServerRequestConveyorDecorator.h"

namespace Tallow {

BoosterEventServerDataProvider::BoosterEventServerDataProvider()
    : BaseGroupEventsServerProvider(GroupEventTypes::BoosterEventName,
                                    QLog::LoggerOf<"BoosterEventServerDataProvider">()) {}

WinnersEventServerDataProvider::WinnersEventServerDataProvider()
    : BaseGroupEventsServerProvider(GroupEventTypes::WinnersGoldEventName,
                                    QLog::LoggerOf<"WinnersEventServerDataProvider">()) {}

void BaseGroupEventsServerProvider::OnInjected() {
    _logins = FbDecorator->OnLogin.Subscribe([this] {
        // The event alone isn't taken for a success.
        if (FbDecorator->IsLoggedIn()) Refresh();
    });
}

const LastEventData* BaseGroupEventsServerProvider::Group() const {
    if (!_data || !_data->last) return nullptr;
    const int id = _data->last->id;
    const EventsSchedule events = BaseGroupEventsProvider().Events();
    // A group whose event has left the schedule doesn't count: with events 5 and 6 scheduled, a
    // group of event 4 gives null although `_data->last` is there. An empty schedule can't tell,
    // so the group stands.
    return id == 0 || events.empty() || events.contains(id) ? &*_data->last : nullptr;
}

void BaseGroupEventsServerProvider::SetData(std::optional<GroupEventObject> data) {
    _log.Info(Format("SetData data: {0}, IsLoggedIn: {1}", ToJson(data), FbDecorator->IsLoggedIn()));
    _data = std::move(data);
    if (!Group())
        _dataTime.reset();
    else if (Group()->id > 0)
        BaseGroupEventsProvider().SetCurrentEventId(Group()->id);
    // Before Save, so that the group, the cleared joining and the reduced count are saved
    // together.
    TakeUpJoining();
    Save();
    if (FbDecorator->IsLoggedIn()) AskForPictures();
    _log.Info(Format("UserId: {0}, IsLoggedIn: {1}", UserId(), FbDecorator->IsLoggedIn()));
}

void BaseGroupEventsServerProvider::TakeUpJoining() {
    constexpr int SecondsOfLives = 1800;
    GroupEventData& saved = EventUserData();
    // Completes a joining as soon as its group shows up, be it in the answer to Start or in a
    // later refresh. Of 13 points, 10 of which went along with the joining, 3 are left to send.
    if (!IsEventStartedOnServer() || saved.JoiningEventId() != Group()->id) return;
    // Cleared first: the next SetData with the same group then takes off no points and gives no
    // lives.
    saved.SetJoiningEventId(0);
    BaseGroupEventsProvider().TakeOffCurrentCount(saved.JoiningCount());
    GameContentService->AddContentWithSource({.Type = ContentType::InfinityLives, .Count = SecondsOfLives},
                                             "event");
}

void BaseGroupEventsServerProvider::Save() {
    EventUserData().SetGroupEventObject(_data);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

void BaseGroupEventsServerProvider::LeaveEvent() {
    // Tells requests under way that their answers are no longer wanted.
    ++_departures;
    BaseGroupEventsProvider().Clear();
    BaseGroupEventsProvider().SetCurrentEventId(0);
    // The history stays, so a finished event is still known as such; Forget drops that as well.
    if (_data) _data->last.reset();
    SetData(_data);
}

void BaseGroupEventsServerProvider::Forget() {
    _data.reset();
    // Before LeaveEvent, whose SetData saves this too.
    EventUserData().SetJoiningEventId(0);
    LeaveEvent();
}

auto BaseGroupEventsServerProvider::Ranking() const -> std::vector<Member> {
    std::vector<Member> members;
    if (Group())
        for (const auto& [id, score] : Group()->members) members.push_back({id, score});
    // Highest score first, and the player ahead of those who have as many: with 50, 50 and 40, one
    // of the 50s his, he is first. Other ties keep the order of the group.
    std::ranges::stable_sort(members, std::greater(), [me = UserId()](const Member& member) {
        return std::pair(member.Score, member.UserId == me);
    });
    return members;
}

int BaseGroupEventsServerProvider::GetMyPlace() const {
    _log.Info(Format("GetMyPlace UserId: {0}", UserId()));
    const std::vector<Member> members = Ranking();
    const auto me = std::ranges::find(members, UserId(), &Member::UserId);
    // Places count from 1; 0 means that he isn't in the group.
    return me == members.end() ? 0 : int(me - members.begin()) + 1;
}

int BaseGroupEventsServerProvider::GetMyScore() const {
    _log.Info(Format("GetMyScore UserId: {0}", UserId()));
    return Group() ? Group()->members.ValueOr(UserId(), 0) : 0;
}

void BaseGroupEventsServerProvider::AddToUserData(int count) {
    _log.Info(Format("AddToUserData count: {0}", count));
    if (Group() && Group()->members.contains(UserId())) _data->last->members[UserId()] += count;
}

Task<> BaseGroupEventsServerProvider::GetData(bool isForce) {
    constexpr int FreshSeconds = 30;
    // An answer 20 seconds old is used again, one 31 seconds old isn't.
    const bool isStale = !IsDataUpdated() || Clock::RealTime() - *_dataTime > FreshSeconds;
    _log.Info(Format("GetData isForce:{0}, _canSendGetDataRequest: {1}", isForce, isStale));
    if (!isForce && !isStale) co_return _log.Info("Data: " + ToJson(_data));
    try {
        const int departures = _departures;
        const auto response = co_await GroupEventDataGetApi->Execute();
        if (departures != _departures) co_return; // it would lead him back into an event that he has left
        const GroupEventObject* own = response.groupEvent.TryGet(_eventName);
        _log.Info("response.boosterEvent: " + (own ? ToJson(*own) : ""));
        // An answer without this event leaves the data as it was.
        if (own) SetData(WithUntoldFinish(*own));
        // After SetData, which clears the time when there is no group. Start reads from it that an
        // answer has come, even one without a group.
        _dataTime = Clock::RealTime();
    } catch (...) {
        OnFailure("GetData");
        _log.Info("Data: " + ToJson(_data));
    }
}

GroupEventObject BaseGroupEventsServerProvider::WithUntoldFinish(GroupEventObject data) const {
    // The server may have ended the event while the group is still held here, for instance when
    // the answer to Finish was lost. The entry is then taken out and the group put back, so that
    // Finish runs again and grants the prize. After a complete Finish the group is gone and the
    // history stays as sent.
    if (const LastEventData* group = Group(); group && data.history.erase(group->id)) data.last = *group;
    return data;
}

void BaseGroupEventsServerProvider::OnFailure(const std::string& call) {
    try {
        // Raises the current exception again to sort it by type, so this may be called from within
        // a catch block and nowhere else.
        throw;
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(_log, call + " NotFoundAccessTokenException. ");
        AccessTokenReseter->ResetDeviceToken(); // to lose a sign-in's would take him to another town
    } catch (...) {
        ReportFailure(_log, call + " Exception. ");
    }
}

template <class T>
Task<T> BaseGroupEventsServerProvider::InTurn(std::function<Task<T>()> call) {
    const Completion<T> outcome;
    // The call runs in the app's scope, not in the caller's, and the two meet in the shared
    // outcome.
    AppScope().Run(TakeTurn(std::move(call), outcome));
    co_return co_await outcome;
}

template <class T>
Task<> BaseGroupEventsServerProvider::TakeTurn(std::function<Task<T>()> call, Completion<T> outcome) {
    while (std::exchange(_isCalling, true)) co_await NextFrame();
    // The exchange tests and takes the flag in one step, so whoever saw false has the turn now.
    try {
        outcome.Set(co_await call());
    } catch (...) {
        outcome.Fail(std::current_exception());
    }
    // Reached after a failure too, since that went into the outcome. Were the flag left set, later
    // calls would wait for ever.
    _isCalling = false;
}

Task<bool> BaseGroupEventsServerProvider::StartEvent() {
    return InTurn<bool>([this] { return Start(); });
}

Task<bool> BaseGroupEventsServerProvider::UpdateScore() {
    return InTurn<bool>([this] { return SendScore(); });
}

Task<std::optional<int>> BaseGroupEventsServerProvider::FinishEvent(std::function<void(int)> grant) {
    return InTurn<std::optional<int>>([this, grant] { return Finish(grant); });
}

Task<bool> BaseGroupEventsServerProvider::Start() {
    const BaseGroupEventsDataProvider& event = BaseGroupEventsProvider();
    if (IsEventStartedOnServer() || !event.IsEventStarted()) co_return false;
    GroupEventData& saved = EventUserData();
    if (saved.JoiningEventId() != event.CurrentEventId()) {
        // He may have joined with another device: then these points are still to be added.
        const double asked = Clock::RealTime();
        co_await GetData(true);
        // GetData swallows its failures, so the time alone tells whether this refresh was
        // answered.
        const bool isAnswered = _dataTime && *_dataTime >= asked;
        if (!isAnswered || IsEventStartedOnServer() || !event.IsEventStarted()) co_return false;
    }
    const int eventId = event.CurrentEventId();
    if (saved.JoiningEventId() != eventId) { // else an answer was lost: the server may have that count
        // Saved before the request goes out. If 10 points are sent, the answer is lost and 3 more
        // are won, the next attempt sends 10 again, and the 3 stay for UpdateScore.
        saved.SetJoiningEventId(eventId);
        saved.SetJoiningCount(event.CurrentCount());
        UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
    }
    try {
        const int departures = _departures;
        const auto response = co_await GroupEventStartApi->Execute(_eventName, eventId, saved.JoiningCount());
        // SetData also takes off the points that were sent and gives the lives, by way of
        // TakeUpJoining.
        if (departures == _departures) SetData(response.groupEvent.at(_eventName));
    } catch (...) {
        OnFailure(Format("StartEvent {0}", eventId));
    }
    co_return IsEventStartedOnServer();
}

Task<bool> BaseGroupEventsServerProvider::SendScore() {
    BaseGroupEventsDataProvider& event = BaseGroupEventsProvider();
    // Fixed before the wait: if 12 are sent and 5 more are won meanwhile, 12 are taken off and 5
    // remain. After a failure all of them remain.
    const int eventId = event.CurrentEventId(), count = event.CurrentCount();
    if (!IsEventStartedOnServer() || count <= 0) co_return false;
    try {
        const int departures = _departures;
        const auto response = co_await GroupEventUpdateScoreApi->Execute(_eventName, eventId, count);
        _log.Info(Format("New score is {0}", response.score));
        // Those that wait now are another event's or another profile's.
        if (departures != _departures || eventId != event.CurrentEventId()) co_return false;
        event.TakeOffCurrentCount(count);
        // The answer is a total. With 40 here and 52 in the answer 12 are added; if a refresh has
        // already brought 52, nothing is.
        AddToUserData(response.score - GetMyScore()); // a refresh may have brought them meanwhile
        Save();
        co_return true;
    } catch (...) {
        OnFailure("UpdateScore");
    }
    co_return false;
}

Task<std::optional<int>> BaseGroupEventsServerProvider::Finish(std::function<void(int)> grant) {
    const int eventId = BaseGroupEventsProvider().CurrentEventId();
    if (eventId == 0 || !IsEventStartedOnServer() || HasInHistory(eventId)) co_return std::nullopt;
    // Not UpdateScore, which would wait for the turn that this call holds itself. A failure here
    // doesn't stop the finish.
    co_await SendScore(); // what has waited for a connection still counts
    // Not caught here: the exception reaches the caller of FinishEvent, and the group stays, so
    // that he can try again.
    const int place = (co_await GroupEventFinishApi->Execute(_eventName, eventId)).place;
    (_data ? *_data : _data.emplace()).history[eventId] = place;
    // Saves the place just noted and gives up the group before anything is granted, so a second
    // call ends at the checks above.
    LeaveEvent();
    grant(place);
    co_return place;
}

void BaseGroupEventsServerProvider::AskForPictures() {
    std::vector<std::string> missing;
    if (Group())
        for (const auto& [member, id] : Group()->fbIds)
            if (EventUserData().GetPicturePath(id).empty() && std::ranges::count(missing, id) == 0)
                missing.push_back(id);
    // Asks just for pictures that aren't saved yet, each id once.
    if (!missing.empty()) {
        // Subscribed before asking, so that an answer can't slip by.
        _usersInfo =
            FbDecorator->GetUsersInfo.Subscribe([this](const SocialUsers& users) { OnGetUsersInfo(users); });
        FbDecorator->GetUserProfiles(missing);
    }
    if (!Group()) return;
    _playerInfo =
        FbDecorator->GetPlayerInfo.Subscribe([this](const SocialUsers& users) { OnGetPlayerInfo(users); });
    FbDecorator->GetPlayerProfile();
}

// It listens on: the answer that comes first may be the other competition's.
void BaseGroupEventsServerProvider::OnGetUsersInfo(const SocialUsers& users) {
    for (const SocialUserInfo& user : users)
        if (!user.id.empty() && !user.Picture.Url.empty())
            EventUserData().UpdatePicturePath(user.id, user.Picture.Url);
}

void BaseGroupEventsServerProvider::OnGetPlayerInfo(const SocialUsers& users) {
    // One answer is enough, even when the checks below drop it.
    _playerInfo.End();
    // He may have left the group while the profile was on its way.
    if (!Group() || users.empty()) return;
    _data->last->fbIds[UserId()] = users.front().id;
    OnGetUsersInfo({users.front()});
    _log.Info(Format("OnGetPlayerInfo UserId: {0}, fbId: {1}", UserId(), users.front().id));
}

} // namespace Tallow
