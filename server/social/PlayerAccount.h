/*
 * Answers the analytics from the credentials service and the sign-ins, and keeps no state of its
 * own.
 */
#pragma once
#include "analytics/IPlayerAccount.h"
#include "server/social/SignIns.h"

namespace Tallow {

/// Tells the analytics who the player is.
class PlayerAccount : public IPlayerAccount, public IDependent {
public:
    int GetCurrentUserId() const override { return Credentials->GetCurrentUserId(); }
    bool IsSignedIn(SignInPlatform platform) const override { return SignIns->IsLoggedIn(platform); }
    // Empty unless he is signed in there; the decorator isn't asked before that is known.
    std::string SocialId(SignInPlatform platform) const override {
        return IsSignedIn(platform) ? SignIns->GetSocialDecorator(platform)->SocialUserId() : "";
    }

private:
    Dependency<CredentialsService> Credentials{this};
    Dependency<Tallow::SignIns> SignIns{this};
};

} // namespace Tallow
