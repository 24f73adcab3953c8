#pragma once
#include "data/state/sections/GeneralData.h"
#include "platform/core/Task.h"

namespace Tallow {

enum class LoginResultState { None = 0, Failed = 1, Canceled = 2, Success = 3 };
BOOST_DESCRIBE_ENUM(LoginResultState, None, Failed, Canceled, Success)

/// One of the two sign-ins. Each of its waits ends, and none of them fails.
class ISocialDecorator {
public:
    virtual ~ISocialDecorator() = default;
    virtual SignInPlatform Platform() const = 0;

    /// Once at the start; brings back a sign-in of an earlier run. Tells whether there can be any.
    virtual Task<bool> InitAwaitable() = 0;
    virtual bool IsInited() const = 0;
    virtual bool IsAvailable() const = 0;

    virtual Task<LoginResultState> LoginAwaitable() = 0;
    virtual void Logout() = 0;
    virtual bool IsLoggedIn() const = 0;
    /// Whether there is any use in inviting the player.
    bool CanLogIn() const { return IsAvailable() && !IsLoggedIn(); }
    /// Both are empty while signed out.
    virtual std::string SocialUserId() const = 0;
    virtual std::string SocialAccessToken() const = 0;
};

} // namespace Tallow
