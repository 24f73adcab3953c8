#pragma once
#include "data/progress/Match3Progression.h"
#include "data/resources/DaysDataContainer.h"

namespace Tallow {

/// The rules of the cooking event: which of the configured events is the player's, the step he has reached in
/// it, and what a step earns. An event with fewer levels than steps is never chosen.
class CookingEventProvider : public IEventsProvider, public IDependent {
public:
    static constexpr int StepsCount = 10;

    static constexpr int NoFake = -1;
    /// Chosen by a developer: it runs, whatever its dates and its past.
    int FakeEventId = NoFake;

    void OnInjected() override { CheckSuitableEvents(); }

    bool IsEventStarted() const override { return _isEventStarted; }
    int CurrentEventId() const override { return _currentEventId; }
    void SetCurrentEventId(int id) override { _currentEventId = id; }
    int ActualEventId() const { return _currentEventId; }
    int MinLevel() const override;
    int GetActiveEventId() const override;
    EventsSchedule Events() const override;

    /// None without that section of the server's configuration.
    const CookingEventsData* CookingEventsConfig() const;
    /// With the times that it runs in; none without a current event.
    std::optional<CookingEventsData::CookingEventData> CurrentCookingEvent() const;

    /// Starts or resumes the chosen event, else the first one that runs now and isn't finished. A new one
    /// doesn't start before the farewell to the last.
    void CheckSuitableEvents();
    /// Whether the time of an event ran out before the player finished it. That one becomes the current one.
    bool GetPassedUnfinishedEvent();
    /// What is saved of an event that the configuration no longer has is dropped.
    bool IsTimeActual(int eventId);
    /// The tutorial takes the place, and the times, of an event that runs now.
    void SetTutorialEventTime(int eventId);
    /// Whether the town should show the event as if it were new.
    bool NeedShowWindow() const;
    bool IsEventFinished() const { return Saved().IsFinished(_currentEventId); }
    void FinishEvent();

    /// Empty without a current event.
    std::vector<int> GetLevels() const;
    /// The level of the step that is reached, after the last step still the last one; 0 without an event.
    int CurrentLevel() const;
    bool IsAllLevelsCompleted() const { return Progression->GetLastLevel() > StepsCount; }
    /// Of the last completed step, if it has one. It is due until the player has taken it.
    std::optional<NewDayAwardData> GetAwards() const;
    /// Which of the event's awards that is, from 0; -1 for none.
    int GetRewardIndex() const;

    // For the developers: the events in a circle, by their ids.
    int GetNextEventId() const;
    int GetPrevEventId() const;
    void ResetValues();

private:
    CookingEventData& Saved() const { return UserDataContainer->cookingEventData; }
    int CompletedStep() const { return Progression->GetLastLevel() - 1; }
    bool IsOpen(int eventId) const;
    BaseServerEventData TimesOf(int eventId, const BaseServerEventData& configured) const;
    void Begin(int eventId);

    Dependency<Tallow::ServerConfigProvider> ServerConfigProvider{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Match3EventProgression> Progression{this};

    int _currentEventId = 0;
    bool _isEventStarted = false;
    OrderedMap<int, int> _lenders; // whose times a tutorial runs in
};

} // namespace Tallow
