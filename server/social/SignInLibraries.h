#pragma once
#include "platform/core/Clock.h"
#include "platform/core/Delegate.h"
#include "platform/core/Json.h"
#include "platform/core/Task.h"

/// What the game needs of the two sign-ins' own libraries. `SandboxSignIns.h` has the ones that it runs with.
namespace Tallow {

struct SocialSession {
    std::string userId, accessToken;
    std::int64_t expires = 0; // seconds since 1970
    std::vector<std::string> permissions;
};
BOOST_DESCRIBE_STRUCT(SocialSession, (), (userId, accessToken, expires, permissions))

/// The social network's. Each of its tasks ends, with an error when it went wrong.
class ISocialSdk {
public:
    virtual ~ISocialSdk() = default;
    virtual Task<> Init() = 0;
    virtual bool IsInitialized() const = 0;
    /// There is no session afterwards when the player cancelled.
    virtual Task<> LogIn(std::vector<std::string> permissions) = 0;
    virtual void LogOut() = 0;
    /// None while signed out.
    virtual const SocialSession* Session() const = 0;
    /// Signs out when the network no longer honours the session.
    virtual Task<> RefreshSession() = 0;
    /// The JSON text that answers a query of the network's graph.
    virtual Task<std::string> Query(std::string query) = 0;
};

struct AppleIdCredential {
    std::string user, identityToken;
};
BOOST_DESCRIBE_STRUCT(AppleIdCredential, (), (user, identityToken))

enum class CredentialState { Revoked = 0, Authorized = 1, NotFound = 2, Transferred = 3 };
BOOST_DESCRIBE_ENUM(CredentialState, Revoked, Authorized, NotFound, Transferred)

/// How the second sign-in fails.
struct AppleError : Exception {
    static constexpr int Unknown = 1000, Canceled = 1001, Dismissed = 2020;
    AppleError(int code, std::string message) : Exception(std::move(message)), Code(code) {}
    int Code;
};

/// The second sign-in's. Each of its tasks ends, with an error when it went wrong.
class IAppleAuthManager {
public:
    virtual ~IAppleAuthManager() = default;
    /// With the reason.
    Event<const std::string&> CredentialsRevoked;

    virtual bool IsCurrentPlatformSupported() const = 0;
    /// With a credential that the system holds already.
    virtual Task<AppleIdCredential> QuickLogin() = 0;
    /// Asks the player for his name and address.
    virtual Task<AppleIdCredential> LoginWithAppleId() = 0;
    virtual Task<CredentialState> GetCredentialState(AppleIdCredential credential) = 0;
};

} // namespace Tallow
