#pragma once
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// Whether the player is signed in with a social network.
class ISocialLogin {
public:
    virtual ~ISocialLogin() = default;
    virtual bool IsLoggedIn() const = 0;
};

/// How the game calls the player.
class PlayerNameHelper : public IDependent {
public:
    Dependency<ISocialLogin> SocialLogin{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    std::string GetName() const {
        return SocialLogin->IsLoggedIn() ? UserDataContainer->socialData.UserProfile().first_name
                                         : UserDataContainer->playerData.PlayerName();
    }
};

} // namespace Tallow
