#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "analytics/events/MilestoneEventsProviders.h"
#include "data/state/UserDataContainer.h"
#include "server/social/AppleDecorator.h"
#include "server/social/FbDecorator.h"

namespace Tallow {

/// A sign-in with what goes with it: the analytics, and the mark that there has been one.
class ILoginService : public IDependent {
public:
    /// `place`: where the player began it, as in "loader".
    virtual Task<LoginResultState> LoginAwaitable(std::string place) = 0;

protected:
    void NoteLogin(const std::string& method);

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};

private:
    Dependency<Tallow::FacebookAnalyticsEventsProvider> FacebookAnalyticsEventsProvider{this};
    Dependency<Tallow::AppsFlyerEventsProvider> AppsFlyerEventsProvider{this};
};

/// Also stores the player's social profile, if it can be had.
class LoginServiceFb : public ILoginService {
public:
    Task<LoginResultState> LoginAwaitable(std::string place) override;

private:
    Dependency<Tallow::FbDecorator> FbDecorator{this};
};

class LoginServiceApple : public ILoginService {
public:
    Task<LoginResultState> LoginAwaitable(std::string place) override;

private:
    Dependency<Tallow::AppleDecorator> AppleDecorator{this};
};

} // namespace Tallow
