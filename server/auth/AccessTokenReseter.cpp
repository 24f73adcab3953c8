/*
 * Takes the token from the profile that is played on and saves the credentials. An external
 * profile gives way to the device's own, whose token is kept; the device's own profile stays
 * current, without a token.
 */
#include "server/auth/AccessTokenReseter.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

/// Two tokens of different ages may lead to the same profile.
static bool IsOnAnotherProfile(const AccessCredentionals& credentials) {
    return credentials.AccessTokenAuthV2 != credentials.AccessTokenAuthV2External &&
           credentials.UserIdAuthV2 != credentials.UserIdAuthV2External;
}

void AccessTokenReseter::ResetToken() {
    Log().Info("ResetTokens");
    AccessCredentionals credentials = CredentialsService->GetCredentials();
    if (IsExternal(credentials.CurrentPlatform)) {
        Log().Info("External");
        // Has to be worked out before the external token is cleared, since the comparison needs
        // both tokens.
        UserDataContainer->profileData.SetExternalProfile(IsOnAnotherProfile(credentials));
        UserDataContainer->SaveData(UserDataContainer::All);
        // `UserIdAuthV2External` stays: while the town is marked as external,
        // `AccountStanding::TownOwner` finds its owner there.
        credentials.AccessTokenAuthV2External.clear();
        credentials.CurrentPlatform = AuthorizationPlatforms::AuthV2;
    } else {
        Log().Info("Device");
        credentials.AccessTokenAuthV2.clear();
    }
    CredentialsService->SetCredentials(credentials);
}

void AccessTokenReseter::ResetDeviceToken() {
    if (!IsExternal(CredentialsService->GetCredentials().CurrentPlatform)) ResetToken();
}

} // namespace Tallow
