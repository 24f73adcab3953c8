#pragma once
#include "data/state/PlayerNameHelper.h"

namespace Tallow {

/// Who the player is to the game server and the social networks. This one is nobody, and signed in nowhere.
/// His social profile stands in the saved state.
class IPlayerAccount : public ISocialLogin {
public:
    virtual int GetCurrentUserId() const { return 0; }
    virtual bool IsSignedIn(SignInPlatform) const { return false; }
    /// His id with a network that he is signed in with.
    virtual std::string SocialId(SignInPlatform) const { return ""; }

    bool IsLoggedIn() const final { return IsSignedIn(SignInPlatform::Fb); }
};

} // namespace Tallow
