#pragma once
#include "analytics/events/AllAnalytics.h"
#include "data/PlayerEvents.h"

namespace Tallow {

/// Turns what the player's data tells on the bus into analytics events, and gives the networks their frames.
class PlayerEventsReporter : public Trackable, public IDependent {
public:
    /// Once the start-up has cleared the bus and loaded the player.
    void Init();

private:
    void OnGoldSpent(const GoldSpentEvent& e);
    void OnLivesReceived(const LivesReceivedEvent& e);
    void OnContentGranted(const ContentGrantedEvent& e);
    void OnGoldGranted(const ContentGrantedEvent& e);
    void OnProductPurchased(const ProductPurchasedEvent& e);
    void OnSessionStarted();
    void OnSessionEnded();

    Dependency<IAnalyticsService> AnalyticsService{this};
    Dependency<AmplitudeEventsProvider> Product{this};
    Dependency<FacebookAnalyticsEventsProvider> Social{this};
    Dependency<AppsFlyerEventsProvider> Attribution{this};
    Dependency<Match3LevelsLogger> Levels{this};
    Dependency<DecorationLogger> Decorations{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    std::vector<Subscription> _events;
};

} // namespace Tallow
