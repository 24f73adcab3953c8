#pragma once
#include "data/state/AbstractUserData.h"

/// Sections about timed events and the daily bonus. Times are int dates.
namespace Tallow {

/// The player's part in one cooking event.
struct CookingEventProgress {
    int isFinished = 0, wishId = 0, isShown = 0, actualEventId = 0;
};
BOOST_DESCRIBE_STRUCT(CookingEventProgress, (), (isFinished, wishId, isShown, actualEventId))

class CookingEventData : public UserData<CookingEventData> {
public:
    void StartEvent(int eventId, int actualEventId);
    bool IsStarted(int eventId) const { return events.contains(eventId); }
    /// Also finishes the event that it stood for.
    void FinishEvent(int eventId);
    bool IsFinished(int eventId) const;
    void ShowEvent(int eventId);
    /// An unknown event counts as shown.
    bool IsShown(int eventId) const;
    void SetWishId(int eventId, int wishId);
    std::vector<int> GetUsedWishes() const;
    /// The one that was added last, or 0.
    int GetLastUnfinishedEvent() const;
    /// For an event that the configuration no longer has.
    bool RemoteEvent(int eventId);

private:
    OrderedMap<int, CookingEventProgress> events;
    BOOST_DESCRIBE_CLASS(CookingEventData, (), (), (), (events))
};

/// A competition as the server knows it: its group by user id.
struct LastEventData {
    int id = 0; // 0: the player takes part in none
    int memberId = 0, groupId = 0;
    OrderedMap<int, int> members; // their scores
    OrderedMap<int, std::string> names, fbIds;
};
BOOST_DESCRIBE_STRUCT(LastEventData, (), (id, memberId, groupId, members, names, fbIds))

struct GroupEventObject {
    std::optional<LastEventData> last;
    OrderedMap<int, int> history; // finished events and the player's place in them
};
BOOST_DESCRIBE_STRUCT(GroupEventObject, (), (last, history))

/// The player's part in one competition.
class GroupEventData : public UserData<GroupEventData> {
public:
    USER_PROPERTY(int, CurrentEventId, _currentEventId)
    USER_PROPERTY(int, CurrentCount, _currentCount)
    USER_PROPERTY(int, StartLevelFinished, _startLevelFinished)
    /// The competition as the server gave it last, or none.
    std::optional<Tallow::GroupEventObject> GroupEventObject() const;
    void SetGroupEventObject(const std::optional<Tallow::GroupEventObject>& event);

    /// Written with the section's next change.
    void UpdatePicturePath(const std::string& key, const std::string& path) { _picturesPath[key] = path; }
    /// Empty when there is none.
    std::string GetPicturePath(const std::string& key) const;
    std::vector<std::string> PicturesPath() const;
    void ClearPicturePaths() { Store(_picturesPath, OrderedMap<std::string, std::string>()); }
    void Clear(bool oblivion) override;

private:
    int _startLevelFinished = 0, _currentEventId = 0, _currentCount = 0;
    OrderedMap<std::string, std::string> _picturesPath;
    std::string _groupEventObject; // as JSON
    BOOST_DESCRIBE_CLASS(GroupEventData, (), (), (),
                         (_startLevelFinished, _currentEventId, _currentCount, _picturesPath,
                          _groupEventObject))
};

enum class AnnouncedEventType { Cooking = 0, Booster = 1, Winner = 2 };
BOOST_DESCRIBE_ENUM(AnnouncedEventType, Cooking, Booster, Winner)

/// Which timed events were announced to the player, and when.
class AnnouncementEventData : public UserData<AnnouncementEventData> {
public:
    void AnnounceEvent(AnnouncedEventType type, int id, int time);
    void UpdateAnnounceEventTime(AnnouncedEventType type, int time) {
        Store(announcedEvents[int(type)], time);
    }
    void RemoveAnnounceEvent(AnnouncedEventType type);
    bool IsAnnouncedEvent(AnnouncedEventType type) const { return announcedEvents.contains(int(type)); }
    int GetAnnouncedEventTime(AnnouncedEventType type) const;
    /// -1 when there is none.
    int GetAnnouncedEventId(AnnouncedEventType type) const;
    bool AnnouncedEventIdExist(AnnouncedEventType type, int id) const;
    void FromJson(std::string_view data) override;

private:
    OrderedMap<int, int> announcedEvents, announcedEventsIds;
    BOOST_DESCRIBE_CLASS(AnnouncementEventData, (), (), (), (announcedEvents, announcedEventsIds))
};

/// The days of the daily bonus that the player has taken.
class DailyBonusData : public UserData<DailyBonusData> {
public:
    USER_PROPERTY(bool, IsAcivated, isAcivated)
    USER_PROPERTY(int, SpendDay, spendDay)
    USER_PROPERTY(bool, IsGettingCurrent, isGettingCurrent)
    int GetRewardTime() const { return getRewardTime; }
    /// The day that is rewarded next, from 1.
    int GetCurrentDay() const { return spendDay + 1; }
    void GetReward();

private:
    int spendDay = 0, getRewardTime = 0, isGettingCurrent = 0, isAcivated = 0;
    BOOST_DESCRIBE_CLASS(DailyBonusData, (), (), (), (spendDay, getRewardTime, isGettingCurrent, isAcivated))
};

} // namespace Tallow
