#pragma once
#include "data/events/CookingEventProvider.h"

namespace Tallow {

namespace AnnouncementEvent {
/// An event that runs, but that the player is not far enough for.
struct AnnouncementEventData {
    int Level = 0, EndTime = 0, EventId = 0;
};
} // namespace AnnouncementEvent

/// Tells whether one kind of timed event has something to announce.
class BaseAnnouncementListener : public IDependent {
public:
    virtual ~BaseAnnouncementListener() = default;
    void Initialize();
    std::optional<AnnouncementEvent::AnnouncementEventData> TryGetAnnouncementEvent() const;

private:
    virtual const IEventsProvider& EventsProvider() const = 0;

    Dependency<UserDataContainer> UserData{this};
};

template <class TProvider>
class BaseServerAnnouncementEventListener : public BaseAnnouncementListener {
    const IEventsProvider& EventsProvider() const override { return *Provider; }

    Dependency<TProvider> Provider{this};
};

using WinnerEventAnnouncementListener = BaseServerAnnouncementEventListener<WinnersEventProvider>;
using BoosterEventAnnouncementListener = BaseServerAnnouncementEventListener<BoosterEventProvider>;
using CookingEventAnnouncementListener = BaseServerAnnouncementEventListener<CookingEventProvider>;

} // namespace Tallow
