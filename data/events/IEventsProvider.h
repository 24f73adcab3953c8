#pragma once
#include "data/config/ServerConfigs.h"

namespace Tallow {

/// The times of the events of one kind, by id, in the order of the configuration.
using EventsSchedule = OrderedMap<int, BaseServerEventData>;

/// What every kind of timed event tells of itself.
class IEventsProvider {
public:
    /// The `MinLevel` of a kind that the server's configuration hasn't got.
    static constexpr int NeverOpens = std::numeric_limits<int>::max();

    virtual ~IEventsProvider() = default;
    /// Whether one runs for the player.
    virtual bool IsEventStarted() const = 0;
    /// The one he takes part in; 0 for none.
    virtual int CurrentEventId() const = 0;
    virtual void SetCurrentEventId(int id) = 0;
    virtual int MinLevel() const = 0;
    /// One that runs now, with or without him; -1 for none.
    virtual int GetActiveEventId() const = 0;
    /// Empty without a configuration.
    virtual EventsSchedule Events() const = 0;
};

} // namespace Tallow
