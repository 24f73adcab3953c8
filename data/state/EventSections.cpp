/*
 * Keeps the player's progress in cooking events and a group competition, the announcements of
 * events, and the daily bonus. Changes are reported through Store or Invalidate; a method that
 * alters several fields sets the others first and reports last. Queries about an unknown id return
 * a default and add no entry. A cooking event has to be started before it can be shown, finished
 * or given a wish.
 */
#include "data/state/EventSections.h"

#include "framework/core/ServerTime.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"CookingEventData">;

// A repeated start only leaves a warning: TryAdd doesn't replace the entry, so the progress
// already in it stays.
void CookingEventData::StartEvent(int eventId, int actualEventId) {
    Log().Info(Format("StartEvent eventId: {0}", eventId));
    if (events.TryAdd(eventId, {.actualEventId = actualEventId})) return Invalidate();
    Log().Warn(Format("StartEvent eventId: {0} already persist !!!", eventId));
}

void CookingEventData::FinishEvent(int eventId) {
    Log().Info(Format("FinishEvent eventId: {0}", eventId));
    const CookingEventProgress* event = events.TryGet(eventId);
    if (!event) return Log().Error(Format("FinishEvent eventId: {0} not found !!!", eventId));
    if (int actualId = event->actualEventId; actualId > 0) {
        // If event 7 stands for 3, then 3 gets an entry of its own and is finished before 7 is.
        // The 0 means that 3 stands for no further event. If 3 was started earlier, its entry is
        // kept and finished.
        StartEvent(actualId, 0);
        events[actualId].isFinished = 1;
    }
    // Looked up again instead of through `event`, since StartEvent may have added an entry to the
    // same map in between.
    Store(events[eventId].isFinished, 1);
}

bool CookingEventData::IsFinished(int eventId) const {
    const CookingEventProgress* event = events.TryGet(eventId);
    return event && event->isFinished == 1;
}

void CookingEventData::ShowEvent(int eventId) {
    Log().Info(Format("ShowEvent eventId: {0}", eventId));
    if (CookingEventProgress* event = events.TryGet(eventId)) return Store(event->isShown, 1);
    Log().Warn(Format("ShowEvent eventId: {0} not found !!!", eventId));
}

bool CookingEventData::IsShown(int eventId) const {
    if (const CookingEventProgress* event = events.TryGet(eventId)) return event->isShown == 1;
    Log().Warn(Format("IsShown eventId: {0}, Count: {1} not found !!!", eventId, events.size()));
    return true;
}

void CookingEventData::SetWishId(int eventId, int wishId) {
    if (CookingEventProgress* event = events.TryGet(eventId)) Store(event->wishId, wishId);
}

std::vector<int> CookingEventData::GetUsedWishes() const {
    std::vector<int> wishes;
    for (const auto& [id, event] : events)
        if (event.wishId > 0) wishes.push_back(event.wishId);
    return wishes;
}

int CookingEventData::GetLastUnfinishedEvent() const {
    int last = 0;
    // Runs to the end, so a later match replaces an earlier one: with 4 open, 6 open and 5
    // finished, in this order, the result is 6.
    for (const auto& [id, event] : events)
        if (event.isFinished == 0) last = id;
    return last;
}

bool CookingEventData::RemoteEvent(int eventId) {
    if (!events.erase(eventId)) return false;
    Invalidate();
    return true;
}

std::optional<GroupEventObject> GroupEventData::GroupEventObject() const {
    if (_groupEventObject.empty()) return {};
    return Tallow::FromJson<std::optional<Tallow::GroupEventObject>>(_groupEventObject);
}

void GroupEventData::SetGroupEventObject(const std::optional<Tallow::GroupEventObject>& event) {
    Store(_groupEventObject, event ? Tallow::ToJson(*event) : "");
}

std::string GroupEventData::GetPicturePath(const std::string& key) const {
    const std::string* path = _picturesPath.TryGet(key);
    return path ? *path : "";
}

// Gives the keys, not the paths; GetPicturePath finds the path of a key.
std::vector<std::string> GroupEventData::PicturesPath() const {
    std::vector<std::string> keys;
    for (const auto& [key, path] : _picturesPath) keys.push_back(key);
    return keys;
}

void GroupEventData::Clear(bool) {
    _currentCount = _startLevelFinished = _currentEventId = 0;
    ClearPicturePaths();
}

void AnnouncementEventData::AnnounceEvent(AnnouncedEventType type, int id, int time) {
    announcedEventsIds[int(type)] = id;
    Store(announcedEvents[int(type)], time);
}

void AnnouncementEventData::RemoveAnnounceEvent(AnnouncedEventType type) {
    // Both erasures run before the test. Joined directly by ||, the second would be skipped once
    // the first succeeds, and the id would outlive its time.
    bool hadTime = announcedEvents.erase(int(type)), hadId = announcedEventsIds.erase(int(type));
    if (hadTime || hadId) Invalidate();
}

int AnnouncementEventData::GetAnnouncedEventTime(AnnouncedEventType type) const {
    const int* time = announcedEvents.TryGet(int(type));
    return time ? *time : 0;
}

int AnnouncementEventData::GetAnnouncedEventId(AnnouncedEventType type) const {
    const int* id = announcedEventsIds.TryGet(int(type));
    return id ? *id : -1;
}

bool AnnouncementEventData::AnnouncedEventIdExist(AnnouncedEventType type, int id) const {
    // Without the check for an entry, asking for id -1 would match the -1 that stands for none.
    return announcedEventsIds.contains(int(type)) && GetAnnouncedEventId(type) == id;
}

void AnnouncementEventData::FromJson(std::string_view data) {
    UserData::FromJson(data);
    Invalidate();
}

void DailyBonusData::GetReward() {
    // With spendDay at 2 this makes it 3, so GetCurrentDay moves from 3 to 4.
    ++spendDay;
    getRewardTime = ServerTime::ToUnixTimeSeconds();
    Store(isGettingCurrent, 1);
}

} // namespace Tallow
