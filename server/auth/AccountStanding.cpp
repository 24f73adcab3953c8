/*
 * Tells the account's state by comparing the town's owner with the profile that the credentials
 * lead to, next to the saved deletion, newer copy and sign-ins. An id of 0 means that nobody is
 * known. `GiveTownTo` changes the owner and `PutRight` may change the credentials; the two checks
 * only compare and throw.
 */
#include "server/auth/AccountStanding.h"

#include "platform/core/Text.h"

namespace Tallow {

AccountState AccountStanding::State() const {
    using enum AccountState;
    // The order is one of rank, and the first match wins: a wished deletion hides a move, and a
    // move hides a newer copy.
    if (ProfileDeletion::IsDone()) return Deleted;
    if (Deletion->IsWished()) return Deleting;
    const int owner = TownOwner(), player = CredentialsService->GetCurrentUserId();
    if (owner != 0 && player != 0 && owner != player) return Moving;
    if (DataVersionController->HasNewerCopy()) return Asking;
    return IsSigningIn() ? SigningIn : Settled;
}

bool AccountStanding::IsSigningIn() const {
    const bool isSignedIn = SignIns->Fb->IsLoggedIn() || SignIns->Apple->IsLoggedIn();
    const bool isOnItsProfile = IsExternal(CredentialsService->GetCredentials().CurrentPlatform);
    // A sign-in is open while the save names a platform to bind, or while he is signed in but not
    // yet on an external profile.
    return UserDataContainer->generalData.WasBindPlatform() != SignInPlatform::None ||
           (isSignedIn && !isOnItsProfile);
}

int AccountStanding::TownOwner() const {
    const ProfileData& town = UserDataContainer->profileData;
    // A stored owner wins. Without one it is derived: with own id 7, external id 9 and the
    // external mark set, a player on 9 has the town of 7.
    if (town.TownOwner() != 0) return town.TownOwner();
    const AccessCredentionals credentials = CredentialsService->GetCredentials();
    if (!town.ExternalProfile()) return CredentialsService->GetCurrentUserId();
    // The device knows two profiles, and is on the one whose town this isn't.
    return IsExternal(credentials.CurrentPlatform) ? credentials.UserIdAuthV2
                                                   : credentials.UserIdAuthV2External;
}

void AccountStanding::GiveTownTo(int userId) {
    ProfileData& town = UserDataContainer->profileData;
    town.SetExternalProfile(false);
    if (town.TownOwner() != userId) town.SetTownOwner(userId);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

void AccountStanding::PutRight() {
    // The argument is worked out before `GiveTownTo` clears the mark that it may depend on. That
    // turns a derived owner into a stored one.
    GiveTownTo(TownOwner());
    AccessCredentionals credentials = CredentialsService->GetCredentials();
    // Only a town of the device's own profile leads back: with own id 7, town 7 and the player on
    // 9, he returns to 7. If the town is the external one's, the state stays `Moving`.
    if (State() != AccountState::Moving || TownOwner() != credentials.UserIdAuthV2) return;
    credentials.UseOwnProfile();
    CredentialsService->SetCredentials(credentials);
}

void AccountStanding::CheckAdoption(int copyOwner) const {
    if (const int userId = CredentialsService->GetCurrentUserId(); userId != copyOwner)
        throw InvalidOperationError(
            Format("UserId mismatch. CurrentUserId: {0}, userId: {1}", userId, copyOwner));
}

void AccountStanding::CheckUpload(int copyOwner) const {
    CheckAdoption(copyOwner);
    // With both checks passed, player, copy and town have the same id.
    if (const int owner = TownOwner(); owner != copyOwner)
        throw InvalidOperationError(
            Format("UserId mismatch. The town's: {0}, userId: {1}", owner, copyOwner));
}

} // namespace Tallow
