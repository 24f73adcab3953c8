#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// The player's part in one cooking event.
struct CookingEventProgress {
    int isFinished = 0, wishId = 0, isShown = 0, actualEventId = 0;
    int awardedStep = 0; // the last one whose award was taken
};
BOOST_DESCRIBE_STRUCT(CookingEventProgress, (), (isFinished, wishId, isShown, actualEventId, awardedStep))

/// The cooking events that the player has started, seen and finished, in the order in which he met them.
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
    void SetAwardedStep(int eventId, int step);
    int GetAwardedStep(int eventId) const;
    /// The one that was added last, or 0.
    int GetLastUnfinishedEvent() const;
    /// For an event that the configuration no longer has.
    bool RemoteEvent(int eventId);

private:
    OrderedMap<int, CookingEventProgress> events;
    BOOST_DESCRIBE_CLASS(CookingEventData, (), (), (), (events))
};

} // namespace Tallow
