#pragma once
#include "server/social/FbDecorator.h"
#include "server/social/FriendsData.h"

namespace Tallow {

/// The player's friends who play, as the social network has told them in this run.
class FriendsProvider : public IDependent {
public:
    const std::vector<Tallow::FriendsData>& FriendsData() const { return _friends; }
    void SetFriendsData(const SocialUsers& users);
    /// Asks the network, unless they are known. False when it can't be reached.
    Task<bool> Load();

    void OnInjected() override;

private:
    Dependency<Tallow::FbDecorator> FbDecorator{this};
    std::vector<Tallow::FriendsData> _friends;
    Subscription _logouts;
};

} // namespace Tallow
