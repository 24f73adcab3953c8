#pragma once
#include "analytics/INetwork.h"
#include "analytics/IPlayerAccount.h"
#include "data/state/ServicesMonoHolder.h"

namespace Tallow {

/// Describes the player to the analytics networks, and him and his device to logs and error reports.
class UserPropertiesProvider : public IUserPropertiesProvider, public IDependent {
public:
    /// The milestones that the attribution and the social network hear of.
    static constexpr int KeyLevels[] = {1,  2,  3,  4,  5,  10, 15, 20, 21, 28, 30, 35, 38, 40,
                                        48, 50, 55, 58, 62, 65, 68, 72, 82, 85, 88, 92, 100};
    static constexpr int LastTutorialStep = 54;

    /// After an error, which is reported, what there is so far.
    EventParameters GetUserProperties(bool includePlayerId, bool includeAdId, bool includeSocialId) const;
    Properties GetUserInfo() const override;
    Properties GetDeviceInfo() const override;

private:
    void AddSetUp(EventParameters& properties) const;
    void AddProgress(EventParameters& properties) const;
    void AddHabits(EventParameters& properties) const;
    std::string SocialId(SignInPlatform platform) const;

    Dependency<IPlayerAccount> Account{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<SessionNotifications> Notifications{this};
};

namespace UserPropertiesHelper {

/// Each value as its text: "True", "False", numbers with a point, null as nothing.
Properties ValuesToString(const EventParameters& source);
/// The entries of the second join the first, and replace those of the same key.
void Combine(Properties& first, const Properties& second);

} // namespace UserPropertiesHelper
} // namespace Tallow
