#pragma once
#include "server/api/Credentials.h"
#include "server/social/AppleDecorator.h"
#include "server/social/FbDecorator.h"

namespace Tallow {

/// The two sign-ins, for those who choose between them.
class SignIns : public IDependent {
public:
    Dependency<FbDecorator> Fb{this};
    Dependency<AppleDecorator> Apple{this};

    /// None for a platform that is no sign-in.
    ISocialDecorator* GetSocialDecorator(AuthorizationPlatforms platform) const {
        if (platform == AuthorizationPlatforms::AuthV2Fb) return Fb.Get();
        return platform == AuthorizationPlatforms::AuthV2Apple ? Apple.Get() : nullptr;
    }
    ISocialDecorator* GetSocialDecorator(SignInPlatform platform) const {
        return GetSocialDecorator(ToAuthPlatform(platform));
    }
    template <class Platform>
    bool IsLoggedIn(Platform platform) const {
        const ISocialDecorator* signIn = GetSocialDecorator(platform);
        return signIn && signIn->IsLoggedIn();
    }
};

} // namespace Tallow
