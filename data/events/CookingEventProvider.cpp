/*
 * Chooses the player's cooking event and derives his level and award from the steps he has
 * completed. CheckSuitableEvents makes the choice, first at injection, and Begin records it. Times
 * are read through Events, which leaves out events with too few levels and lets TimesOf put in
 * lent or replaced times, so the checks agree on when an event runs. The saved data knows which
 * events were started, finished and awarded, while Progression holds the step.
 */
#include "data/events/CookingEventProvider.h"

#include "data/events/ServerEventsHelper.h"
#include "framework/core/DebugBuild.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/CommonExtensions.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

const CookingEventsData* CookingEventProvider::CookingEventsConfig() const {
    const auto& data = ServerConfigProvider->ServerConfig().data;
    return data && data->cookingEvent ? &*data->cookingEvent : nullptr;
}

int CookingEventProvider::MinLevel() const {
    return CookingEventsConfig() ? CookingEventsConfig()->minLevel : NeverOpens;
}

EventsSchedule CookingEventProvider::Events() const {
    EventsSchedule schedule;
    if (const CookingEventsData* config = CookingEventsConfig())
        for (const auto& [id, event] : config->events)
            if (event.levels.size() >= StepsCount) schedule[id] = TimesOf(id, event);
    return schedule;
}

BaseServerEventData CookingEventProvider::TimesOf(int eventId, const BaseServerEventData& configured) const {
    const auto* lender = CookingEventsConfig()->events.TryGet(_lenders.ValueOr(eventId, 0));
    BaseServerEventData times = lender ? *lender : configured;
    if (eventId != FakeEventId || times.Covers(ServerTime::UtcNow())) return times;
    // A developer's event that isn't open by its own times gets two days from today's midnight: at
    // 15:00 on a Monday, Monday 00:00 to Wednesday 00:00. This is worked out on each call, so it
    // moves along with the date.
    const DateTime today = std::chrono::floor<std::chrono::days>(ServerTime::UtcNow());
    times.start = today;
    times.end = today + std::chrono::days(2);
    return times;
}

std::optional<CookingEventsData::CookingEventData> CookingEventProvider::CurrentCookingEvent() const {
    EventsSchedule schedule = Events();
    if (!schedule.contains(_currentEventId)) return std::nullopt;
    auto event = CookingEventsConfig()->events.at(_currentEventId);
    // Only the base part, the times, is overwritten, and in a copy: levels and awards stay as
    // configured.
    static_cast<BaseServerEventData&>(event) = schedule.at(_currentEventId);
    return event;
}

// ---- Which event ----

bool CookingEventProvider::IsOpen(int eventId) const {
    EventsSchedule schedule = Events();
    return eventId != 0 && schedule.contains(eventId) && schedule.at(eventId).Covers(ServerTime::UtcNow());
}

bool CookingEventProvider::IsTimeActual(int eventId) {
    if (eventId != 0 && CookingEventsConfig() && !CookingEventsConfig()->events.contains(eventId))
        Log().Error(Format("Event {0} not found. Clearing save {1}", eventId, Saved().RemoteEvent(eventId)));
    return IsOpen(eventId);
}

int CookingEventProvider::GetActiveEventId() const {
    for (const auto& [id, times] : Events())
        if (!Saved().IsFinished(id) && IsOpen(id)) return id;
    return -1;
}

void CookingEventProvider::CheckSuitableEvents() {
    Log().Info("CheckSuitableEvents");
    if (!CookingEventsConfig() || UserDataContainer->playerData.GetLevel() < MinLevel()) {
        _isEventStarted = false;
        return;
    }
    if (Events().contains(FakeEventId)) return Begin(FakeEventId);
    for (const auto& [id, event] : CookingEventsConfig()->events) {
        if (Saved().IsFinished(id)) continue;
        // This has to come before IsOpen, since borrowed times may be what opens the tutorial.
        // Nothing is lent while the last unfinished event is itself still open.
        if (event.isTutorial && !IsTimeActual(Saved().GetLastUnfinishedEvent())) SetTutorialEventTime(id);
        if (!IsOpen(id)) continue;
        // IsStarted is asked first because GetPassedUnfinishedEvent changes the current event when
        // it succeeds. An event that was already started is simply resumed.
        if (!Saved().IsStarted(id) && GetPassedUnfinishedEvent())
            _isEventStarted = false; // its last award is still to be given, by the steps that are saved
        else
            Begin(id);
        break;
    }
    Log().Info(Format("CheckSuitableEvents CurrentEventId: {0}, IsEventStarted: {1}", _currentEventId,
                      _isEventStarted));
}

void CookingEventProvider::Begin(int eventId) {
    _currentEventId = eventId;
    _isEventStarted = true;
    // A resumed event keeps its progress; only a new one clears it.
    if (Saved().IsStarted(eventId)) return;
    Saved().StartEvent(eventId, _lenders.ValueOr(eventId, 0));
    Progression->Clear();
}

void CookingEventProvider::SetTutorialEventTime(int eventId) {
    int running = GetActiveEventId();
    // If event 5 runs and the tutorial is 1, `_lenders[1]` becomes 5 and IsOpen(1) goes by the
    // times of 5. When the tutorial is itself the active event, an earlier loan stays as it is.
    if (running != -1 && running != eventId) _lenders[eventId] = running;
}

bool CookingEventProvider::GetPassedUnfinishedEvent() {
    int id = Saved().GetLastUnfinishedEvent();
    EventsSchedule schedule = Events();
    // An event that is no longer in the schedule doesn't count as passed, so it can't hold back a
    // new one.
    if (id == 0 || !schedule.contains(id) || schedule.at(id).end >= ServerTime::UtcNow()) return false;
    _currentEventId = id;
    return true;
}

bool CookingEventProvider::NeedShowWindow() const {
    int played = Progression->LevelsPlayedCount;
    // True after 5, 10 or 15 levels; 0 needs its own check because 0 % 5 is 0 too.
    return SceneLoader::Instance()->PrevSceneType == SceneType::Welcome || (played > 0 && played % 5 == 0) ||
           !Saved().IsShown(_currentEventId);
}

void CookingEventProvider::FinishEvent() {
    _isEventStarted = false;
    Saved().FinishEvent(_currentEventId);
}

// ---- Its steps ----

std::vector<int> CookingEventProvider::GetLevels() const {
    auto event = CurrentCookingEvent();
    return event ? event->levels : std::vector<int>();
}

int CookingEventProvider::CurrentLevel() const {
    std::vector<int> levels = GetLevels();
    // With GetLastLevel at 1 the index is 0; at 11 the completed step is 10 and the index stays at
    // 9. That place exists, as Events admits no event with fewer than StepsCount levels.
    return levels.empty() ? 0 : levels[size_t(std::min(CompletedStep(), StepsCount - 1))];
}

// A type that isn't listed gives none, and GetAwards then leaves that item out.
static std::optional<AwardItemData> ToAwardItem(const CookingEventsData::Award::AwardItem& item) {
    using enum ContentType;
    if (item.type == "booster") return {{Booster, item.id, item.count, item.duration, item.duration > 0}};
    if (item.type == "infinitylives") return {{InfinityLives, 0, item.count, 0, true}};
    if (item.type == "money") return {{Gold, 0, item.count}};
    if (item.type == "bonus") return {{Bonus, item.id, item.count}};
    return std::nullopt;
}

std::optional<NewDayAwardData> CookingEventProvider::GetAwards() const {
    auto event = CurrentCookingEvent();
    // Two lookups lead to the award: from the step to an award id, and from the id to its items.
    const int* awardId = event ? event->awards.TryGet(CompletedStep()) : nullptr;
    const auto* award = awardId ? CookingEventsConfig()->awards.TryGet(*awardId) : nullptr;
    if (!award || Saved().GetAwardedStep(_currentEventId) >= CompletedStep()) return std::nullopt;
    NewDayAwardData data;
    // The id and the step are copied now, so the callback marks this very award even if the
    // current event changes before it is called. It also uses `this`, so the provider must still
    // exist then.
    data.Callback = [this, id = _currentEventId, step = CompletedStep()] {
        Saved().SetAwardedStep(id, step);
        UserDataContainer->SaveData(UserDataContainer::OnlyChanged); // together with what it brings
    };
    for (const auto& item : award->items)
        if (auto known = ToAwardItem(item)) data.Awards.push_back(*known);
    return data;
}

int CookingEventProvider::GetRewardIndex() const {
    auto event = CurrentCookingEvent();
    // The result is a place, not a step: with awards at steps 3, 6 and 10, completed step 6 gives
    // 1.
    auto isEarned = [&](const auto& award) { return award.first == CompletedStep(); };
    return event ? CommonExtensions::IndexOf(event->awards, isEarned) : -1;
}

// ---- For the developers ----

int CookingEventProvider::GetNextEventId() const {
    std::vector<int> ids = ServerEventsHelper::SortedIds(Events());
    if (ids.empty()) return 0;
    int place = CommonExtensions::IndexOf(ids, [&](int id) { return id == _currentEventId; });
    // From the last of three ids, (2 + 1) % 3 leads back to the first. An unknown current id has
    // place -1 and gives the first as well.
    return ids[size_t(place + 1) % ids.size()];
}

int CookingEventProvider::GetPrevEventId() const {
    std::vector<int> ids = ServerEventsHelper::SortedIds(Events());
    if (ids.empty()) return 0;
    int place = CommonExtensions::IndexOf(ids, [&](int id) { return id == _currentEventId; });
    return place > 0 ? ids[size_t(place - 1)] : ids.back();
}

void CookingEventProvider::ResetValues() {
    if (DebugBuild::IsOn()) _currentEventId = -1;
}

} // namespace Tallow
