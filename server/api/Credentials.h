#pragma once
#include "data/state/sections/GeneralData.h"
#include "framework/container/Dependency.h"
#include "server/api/DeviceStorage.h"

namespace Tallow {

/// How the player came to the profile he plays on. `AuthV2` is the device's own; `Guest` and `FB` are of an
/// older scheme.
enum class AuthorizationPlatforms { None = 0, Guest = 1, FB = 2, AuthV2 = 3, AuthV2Fb = 4, AuthV2Apple = 5 };
BOOST_DESCRIBE_ENUM(AuthorizationPlatforms, None, Guest, FB, AuthV2, AuthV2Fb, AuthV2Apple)

/// Whether the profile was reached through a sign-in.
bool IsExternal(AuthorizationPlatforms platform);
AuthorizationPlatforms ToAuthPlatform(SignInPlatform platform);
/// The other of the two sign-ins.
AuthorizationPlatforms Swap(AuthorizationPlatforms platform);
SignInPlatform Swap(SignInPlatform platform);

/// Who the device is to the server. Never to be logged.
struct AccessCredentionals {
    AuthorizationPlatforms CurrentPlatform = AuthorizationPlatforms::None;
    std::string DeviceId;
    std::string AccessTokenDevice, AccessTokenFb, AccessTokenAuthV2, AccessTokenAuthV2External;
    int UserIdDevice = 0, UserIdFb = 0, UserIdAuthV2 = 0, UserIdAuthV2External = 0;
    std::string SocialId, AppleId;

    /// Of the profile that is played on; empty on a platform of the older scheme.
    std::string CurrentAccessToken() const;
    /// 0 when there is none.
    int CurrentUserId() const;
    /// From now on the device plays on that profile, through that sign-in.
    void UseExternalProfile(AuthorizationPlatforms platform, int userId, std::string accessToken);
    /// From now on it plays on its own.
    void UseOwnProfile();
};

/// Keeps the credentials, apart from the player's state so that they outlive it.
class CredentialsService : public IDependent {
public:
    /// A record without a device id, or one that can't be read, counts as none.
    bool CredentialsExist() const { return !GetCredentials().DeviceId.empty(); }
    /// An empty record when there is none.
    AccessCredentionals GetCredentials() const;
    void SetCredentials(const AccessCredentionals& credentials);
    /// With the server that they were made for.
    void DeleteCredentials();
    /// Without it.
    void DeleteFromClearProfile();

    std::string GetAppServer() const;
    void SetAppServer(const std::string& server);

    /// Of the current platform; 0 and empty when there is none.
    int GetCurrentUserId() const;
    std::string GetCurrentPlatformToken() const;

private:
    Dependency<DeviceStorage> Storage{this};
    mutable std::optional<AccessCredentionals> _read; // every analytics event asks
};

} // namespace Tallow
