#pragma once
#include "analytics/events/BaseEventsProvider.h"

namespace Tallow {

/// The base of the catalogues that tell only of a player's milestones and purchases.
class MilestoneEventsProvider : public BaseEventsProvider {
public:
    /// Once the purchase is delivered and counted.
    void LogPurchaseEvent(const StoreProduct& product, const Package& package);

protected:
    using BaseEventsProvider::BaseEventsProvider;
    static bool IsTutorialEnd(int step, const std::string& reason);
    bool IsKeyLevel(int level) const;
};

/// The catalogue of the attribution network.
class AppsFlyerEventsProvider : public MilestoneEventsProvider {
public:
    AppsFlyerEventsProvider() : MilestoneEventsProvider(NetworkTypes::AppsFlyer) {}

    /// Sends only at the end of the last step.
    void LogTutorialStepEvent(int step, const std::string& reason);
    /// Sends only for a key level of the main game.
    void LogAchievedLevelEvent(int level);
    void CompleteRegistrationEvent(const std::string& method);
    void LogUnlockAchievementEvent(int id, int quantity);
    void LogNewDevice();
    void LogTestEvent();

private:
    void SendWithTime(const std::string& name);
};

/// The catalogue of the social network.
class FacebookAnalyticsEventsProvider : public MilestoneEventsProvider {
public:
    FacebookAnalyticsEventsProvider() : MilestoneEventsProvider(NetworkTypes::Facebook) {}

    /// Sends only at the end of the last step.
    void LogTutorialStepEvent(int step, const std::string& reason);
    void LogAppActivate();
    /// Sends only for a key level of the main game.
    void LogAchievedLevelEvent(int level);
    void CompleteRegistrationEvent(const std::string& method);
    void LogUnlockAchievementEvent(int id, int quantity);
};

} // namespace Tallow
