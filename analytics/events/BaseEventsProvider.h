#pragma once
#include "analytics/AnalyticsService.h"
#include "data/progress/Match3Progression.h"

namespace Tallow {

/// What the catalogues of events share: their network, and what they read of the player. Names, keys and
/// their order are what the networks' dashboards rest on: they stay as they are, misspellings too.
class BaseEventsProvider : public IDependent {
protected:
    using Parameters = std::initializer_list<std::pair<boost::json::string_view, boost::json::value_ref>>;

    explicit BaseEventsProvider(NetworkTypes network) : Network(network) {}

    void Send(const std::string& name) const;
    void Send(const std::string& name, Parameters parameters) const;
    void Send(const std::string& name, const EventParameters& parameters) const;

    bool IsCooking() const { return Match3Progression->Scope() == GameScope::CookingEvent; }
    int Property(const char* key) const { return UserDataContainer->playerData.GetProperty(key); }
    const GeneralData& General() const { return UserDataContainer->generalData; }
    const AnalyticsData& Counters() const { return UserDataContainer->analyticsData; }
    /// The device's clock as an int date.
    static int ClientTime();

    const NetworkTypes Network;
    Dependency<IAnalyticsService> AnalyticsService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Match3ProgressionWrapper> Match3Progression{this};
};

} // namespace Tallow
