/*
 * Keeps who the device is to the server: a record of ids and tokens, stored as one JSON text in
 * the device's storage. The current platform decides which id and token count, and switching
 * profiles changes that platform while the device's own pair stays. CredentialsService reads the
 * record once, hands out copies and drops its cached one at each change, so an altered copy counts
 * only after SetCredentials.
 */
#include "server/api/Credentials.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

// These names are the keys of the stored record, so a renamed member would no longer find the
// value that a device has kept.
BOOST_DESCRIBE_STRUCT(AccessCredentionals, (),
                      (CurrentPlatform, DeviceId, AccessTokenDevice, AccessTokenFb, AccessTokenAuthV2,
                       AccessTokenAuthV2External, UserIdDevice, UserIdFb, UserIdAuthV2, UserIdAuthV2External,
                       SocialId, AppleId))

namespace {

constexpr const char* CredentialsKey = "BrindlecotAuthToken";
constexpr const char* CurrentServerKey = "CurrentServerKey";

/// The platform stands as its number, a missing text as null.
std::string WriteCredentials(const AccessCredentionals& credentials) {
    JsonObject record = WriteJson(credentials).as_object();
    record["CurrentPlatform"] = int(credentials.CurrentPlatform);
    // Only empty texts become null; a number never equals "", so an id of 0 stays 0.
    for (auto& member : record)
        if (member.value() == "") member.value() = nullptr;
    return PrintJson(record);
}

AccessCredentionals ReadCredentials(const std::string& text) try {
    // An empty text is read as an empty object and gives the defaults. A record without a device
    // id is dropped whole, so no caller meets tokens that belong to no device.
    auto credentials = FromJson<AccessCredentionals>(text.empty() ? "{}" : text);
    return credentials.DeviceId.empty() ? AccessCredentionals() : credentials;
} catch (const JsonError&) { // its message might quote a token
    Log().Error("The stored credentials can't be read");
    return {};
}

// Both external sign-ins share one id and one token, so changing from one to the other overwrites
// the pair. Without a platform the result is 0 and an empty token.
std::pair<int, std::string> CurrentUserOf(const AccessCredentionals& credentials) {
    switch (credentials.CurrentPlatform) {
    case AuthorizationPlatforms::Guest: return {credentials.UserIdDevice, credentials.AccessTokenDevice};
    case AuthorizationPlatforms::FB: return {credentials.UserIdFb, credentials.AccessTokenFb};
    case AuthorizationPlatforms::AuthV2: return {credentials.UserIdAuthV2, credentials.AccessTokenAuthV2};
    case AuthorizationPlatforms::AuthV2Fb:
    case AuthorizationPlatforms::AuthV2Apple:
        return {credentials.UserIdAuthV2External, credentials.AccessTokenAuthV2External};
    default: return {};
    }
}

} // namespace

bool IsExternal(AuthorizationPlatforms platform) {
    return platform == AuthorizationPlatforms::AuthV2Fb || platform == AuthorizationPlatforms::AuthV2Apple;
}

AuthorizationPlatforms ToAuthPlatform(SignInPlatform platform) {
    if (platform == SignInPlatform::Fb) return AuthorizationPlatforms::AuthV2Fb;
    if (platform == SignInPlatform::Apple) return AuthorizationPlatforms::AuthV2Apple;
    // No sign-in means the device's own profile.
    return AuthorizationPlatforms::AuthV2;
}

AuthorizationPlatforms Swap(AuthorizationPlatforms platform) {
    using enum AuthorizationPlatforms;
    // A platform that is neither of the two comes back unchanged, while the overload for sign-ins
    // gives None.
    return platform == AuthV2Fb ? AuthV2Apple : platform == AuthV2Apple ? AuthV2Fb : platform;
}

SignInPlatform Swap(SignInPlatform platform) {
    using enum SignInPlatform;
    return platform == Fb ? Apple : platform == Apple ? Fb : None;
}

std::string AccessCredentionals::CurrentAccessToken() const {
    // The comparison relies on the order of the enum: None, Guest and FB lie below AuthV2 and give
    // an empty token, even where the record holds one. GetCurrentPlatformToken does return those.
    return CurrentPlatform < AuthorizationPlatforms::AuthV2 ? "" : CurrentUserOf(*this).second;
}

int AccessCredentionals::CurrentUserId() const { return CurrentUserOf(*this).first; }

// The device's own id and token are left alone, so UseOwnProfile can go back to them without
// asking the server.
void AccessCredentionals::UseExternalProfile(AuthorizationPlatforms platform, int userId,
                                             std::string accessToken) {
    CurrentPlatform = platform;
    UserIdAuthV2External = userId;
    AccessTokenAuthV2External = std::move(accessToken);
}

void AccessCredentionals::UseOwnProfile() {
    CurrentPlatform = AuthorizationPlatforms::AuthV2;
    // The external id stays in the record, but it isn't read while the platform is AuthV2.
    AccessTokenAuthV2External.clear();
}

AccessCredentionals CredentialsService::GetCredentials() const {
    if (!_read) _read = ReadCredentials(Storage->GetValue(CredentialsKey));
    return *_read;
}

void CredentialsService::SetCredentials(const AccessCredentionals& credentials) {
    // With the cache gone first, the next read comes from the storage, whether or not the write
    // below succeeds.
    _read.reset();
    Storage->SetValue(CredentialsKey, WriteCredentials(credentials));
}

void CredentialsService::DeleteCredentials() {
    // The two entries are deleted by separate writes, credentials first; if the second throws,
    // only the server's name is left.
    DeleteFromClearProfile();
    Storage->DeleteValue(CurrentServerKey);
}

void CredentialsService::DeleteFromClearProfile() {
    _read.reset();
    Storage->DeleteValue(CredentialsKey);
}

std::string CredentialsService::GetAppServer() const { return Storage->GetValue(CurrentServerKey); }
void CredentialsService::SetAppServer(const std::string& server) {
    Storage->SetValue(CurrentServerKey, server);
}

int CredentialsService::GetCurrentUserId() const { return GetCredentials().CurrentUserId(); }
std::string CredentialsService::GetCurrentPlatformToken() const {
    return CurrentUserOf(GetCredentials()).second;
}

} // namespace Tallow
