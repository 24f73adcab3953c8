#pragma once
#include "data/config/ServerConfigProvider.h"
#include "data/events/IEventsProvider.h"
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"

namespace Tallow {

namespace QLog {
class Logger;
}

/// The player's part in a competition, as far as this device knows it: which event, and the points that the
/// server hasn't got yet.
class BaseGroupEventsDataProvider : public IEventsProvider, public IDependent {
public:
    bool IsEventStarted() const override { return _isEventStarted; }
    int CurrentEventId() const override { return EventUserData().CurrentEventId(); }
    void SetCurrentEventId(int id) override;
    int MinLevel() const override;
    int GetActiveEventId() const override;
    bool HasEvents() const { return !Events().empty(); }
    /// Of the current event; now when there is none.
    DateTime EndTime() const;
    /// Works out anew whether the current event runs for the player.
    virtual void Update() = 0;
    virtual GroupEventData& EventUserData() const = 0;

    /// The points of the level that is being played. Not saved.
    int TempCount() const { return _tempCount; }
    /// The points of won levels that the town hasn't seen yet.
    int WonCount() const { return EventUserData().WonCount(); }
    /// The points that wait for the server.
    int CurrentCount() const { return EventUserData().CurrentCount(); }
    bool IsEmpty() const { return TempCount() == 0 && WonCount() == 0 && CurrentCount() == 0; }
    /// The level is won: no other can take its points away. The caller saves.
    void KeepTempCount();
    /// The won points join those that wait.
    void UpdateCurrentCount();
    /// The server has taken so many; those that came meanwhile still wait.
    void TakeOffCurrentCount(int sent) { SetCurrentCount(std::max(CurrentCount() - sent, 0)); }
    void ClearTempCount() { _tempCount = 0; }
    void ClearCurrentCount() { SetCurrentCount(0); }
    void Clear();

    /// 1 once a level was won while the event ran.
    int StartLevelFinished() const { return EventUserData().StartLevelFinished(); }
    void SetStartLevelFinished(int value);

protected:
    explicit BaseGroupEventsDataProvider(const QLog::Logger& log) : _log(log) {}

    /// None without a configuration.
    virtual const GroupEventRules* Rules() const = 0;
    const GroupEvent* GroupEventsConfig() const;

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    int _tempCount = 0;
    bool _isEventStarted = false;

private:
    void SetCurrentCount(int count);

    Dependency<Tallow::ServerConfigProvider> ServerConfigProvider{this};
    const QLog::Logger& _log;
};

/// The times of the events in a section of the configuration, which may be missing.
template <class Config>
EventsSchedule ScheduleOf(const Config* config) {
    EventsSchedule schedule;
    if (config)
        for (const auto& [id, event] : config->events) schedule[id] = event;
    return schedule;
}

} // namespace Tallow
