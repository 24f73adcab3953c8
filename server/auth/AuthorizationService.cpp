/*
 * Gets the device's own profile a token and keeps the credentials, the town's owner and the
 * deletion wish in step with the server's answer. `Authorise` first clears away what belongs to
 * another server, and asks for a token only if none is saved. `RequestToken` alone stores a new
 * one; `RenewDeviceToken` goes through it, and so do `WithDeviceToken` and `SettleDeletion`. The
 * state they share is the saved credentials, which are read again after a wait.
 */
#include "server/auth/AuthorizationService.h"

#include "platform/core/QLog/LogManager.h"
#include "server/transport/CredentialMask.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {

void NoteRefusal(GeneralData& general, std::int64_t errorCode) {
    if (errorCode == ServerErrorCodes::ForceUpdateApplication) {
        Log().Error("Force update application");
        // Set when an update is demanded, not when one has been made.
        general.IsUpdatedApp = 1;
    } else if (errorCode == ServerErrorCodes::UserBanned) {
        Log().Error("User Banned");
        general.IsUserBanned = 1;
    }
}

Task<> AuthorizationService::Authorise() {
    // Three renewals make up to four rounds, as the first one isn't a renewal.
    for (int renewals = 0; renewals <= MostRenewals; ++renewals) {
        Log().Info("Init Authorization. ServerPath: " + DefaultServerSettings::Path());
        CheckServer();
        BuildCredentials();
        Log().Info("Check V2 Authorization");
        if (!CredentialsService->GetCredentials().AccessTokenAuthV2.empty()) break;
        std::optional<std::int64_t> refusal = co_await RequestToken(AuthorizationPlatforms::AuthV2);
        // A success gives no code, so it ends the loop just as any refusal but `GoToMaster` does.
        if (refusal != ServerErrorCodes::GoToMaster) break;
        // If he was on an external profile, this also takes him back to the device's own.
        AccessTokenReseter->ResetToken();
    }
    Log().Info("v2 authorization complete");
}

Task<std::string> AuthorizationService::RenewDeviceToken() {
    BuildCredentials();
    // Passing the current platform keeps him where he is, while `Authorise` passes `AuthV2` and so
    // moves him to the device's own profile.
    std::optional<std::int64_t> refusal = co_await RequestToken(GetCurrentPlatform());
    co_return refusal ? "" : CredentialsService->GetCredentials().AccessTokenAuthV2;
}

Task<> AuthorizationService::WithDeviceToken(std::function<Task<>(std::string)> call) {
    const std::string token = CredentialsService->GetCredentials().AccessTokenAuthV2;
    try {
        // A call that succeeds ends the method here. With no token saved, it goes straight to the
        // renewal.
        if (!token.empty()) co_return co_await call(token);
    } catch (const ApiResponseException& refusal) {
        if (refusal.ErrorCode != ServerErrorCodes::InvalidAuthToken) throw;
    }
    // It stands after the handler because C++ allows no `co_await` inside one. A second refusal,
    // from the last call below, reaches the caller.
    const std::string renewed = co_await RenewDeviceToken();
    // Has to come before the check for an empty token: a finished deletion is no refusal, and the
    // new profile's token isn't saved, so `renewed` says nothing then.
    if (ProfileDeletion::IsDone()) co_return; // that is what the refusal meant
    if (renewed.empty()) throw NotFoundAccessTokenException("The device's own profile has no token");
    co_await call(renewed);
}

Task<> AuthorizationService::SettleDeletion() {
    if (!Deletion->IsWished()) co_return;
    co_await WithDeviceToken([this](std::string token) -> Task<> {
        // The answer itself isn't used. If the token holds, the profile is still there and the
        // wish is dropped; if it is refused, the renewal in `WithDeviceToken` decides by the id
        // that the server gives.
        co_await GetProgressListApi->Execute(token);
        Deletion->DropWish();
    });
}

void AuthorizationService::CheckServer() {
    if (!DefaultServerSettings::HasServer()) return; // none is no other
    Log().Info("Checking auth token");
    std::string saved = CredentialsService->GetAppServer(), current = DefaultServerSettings::Identity();
    if (saved.empty()) {
        Log().Info("Set app server");
        // With "v1/" taken out of both, names that differ only in that part count as the same
        // server, and the data stays.
        CredentialsService->SetAppServer(current);
    } else if (Replace(saved, "v1/", "") != Replace(current, "v1/", "")) {
        Log().Info(
            Format("Remove old user data from incorrect server. savedUrl: {0}, Path: {1}", saved, current));
        RemoveUserData();
        CredentialsService->SetAppServer(current);
    }
    Log().Info("Finished checking token");
}

void AuthorizationService::RemoveUserData() {
    LocalizationService->ClearSavedLanguage();
    CredentialsService->DeleteFromClearProfile(); // the old server's name stays until all of it is gone
    // The consent outlives the change of server, so it is read before `ClearData` and set again
    // afterwards.
    bool gdprAccept = UserDataContainer->generalData.GdprAccept();
    Log().Info(Format("RemoveUserData gdprAccept: {0}", gdprAccept));
    Deletion->DropWish();
    DataVersionController->CreateData(); // else the new player could overwrite a copy on the new server
    UserDataContainer->ClearData(true);
    UserDataContainer->generalData.SetGdprAccept(gdprAccept);
    UserDataContainer->UpdateData();
    LocalizationService->Initialize();
}

void AuthorizationService::BuildCredentials() {
    Log().Info("Call Build Credentials");
    // Existing credentials are left alone, so this may run before every request.
    if (CredentialsService->CredentialsExist())
        return Log().Info(Format("Credential Exist old deviceId: {0}", CredentialMask));
    Log().Info("Build credentials");
    CredentialsService->SetCredentials({AuthorizationPlatforms::AuthV2, PlatformIdOwner::PlatformUserId()});
}

Task<std::optional<std::int64_t>>
AuthorizationService::RequestToken(AuthorizationPlatforms platformAfterwards) {
    try {
        AuthorizationResponse response = co_await AuthorizationApi->Execute();
        // Read after the wait, so that changes made during the request aren't overwritten with old
        // values.
        AccessCredentionals credentials = CredentialsService->GetCredentials();
        Log().Info(Format("ProcessingAuthorizationRequest {0} accessToken isNewUser: {1}, userId: {2}",
                          EnumName(credentials.CurrentPlatform), response.isNewUser, response.userId));
        if (response.accessToken.empty()) throw InvalidResponseException("The authorization gave no token");
        // Takes the new id and keeps the old one, which decides about the town below. With 7
        // before and 9 now, a town of 7 goes to 9, but a town of 12 stays.
        const int before = std::exchange(credentials.UserIdAuthV2, response.userId);
        credentials.AccessTokenAuthV2 = response.accessToken;
        credentials.CurrentPlatform = platformAfterwards;
        // If the wish names 7 and the server answers 9, then 7 is gone. The method ends without
        // saving the new token, which only `FinishWith` gets. If the answer is 7, the wish is
        // dropped.
        if (Deletion->IsProvenBy(response.userId)) {
            co_await Deletion->FinishWith(response.accessToken);
            co_return std::nullopt;
        }
        Deletion->DropWish();
        // The town of a device that has lost its profile, or never had one, goes to the one it gets.
        if (before == 0 || Account->TownOwner() == before) Account->GiveTownTo(response.userId);
        if (response.isNewUser >= 1)
            AmplitudeEventsProvider->CreateProfile(response.userId,
                                                   std::to_string(int(AuthorizationPlatforms::AuthV2)));
        // Comes after the question about the town, because `TownOwner` may read the saved
        // credentials, and these must still hold the old id to match `before`.
        CredentialsService->SetCredentials(credentials);
        co_return std::nullopt;
    } catch (const BadResponseException&) {
        // Passed on ahead of the next handler, so that a bad response isn't noted as a refusal.
        throw;
    } catch (const ApiResponseException& refusal) {
        Log().Error(Format("Fail authorization with code : {0}", refusal.ErrorCode));
        NoteRefusal(UserDataContainer->generalData, refusal.ErrorCode);
        co_return refusal.ErrorCode;
    }
}

std::string AuthorizationService::GetCurrentAccessToken() const {
    return CredentialsService->GetCredentials().CurrentAccessToken();
}

AuthorizationPlatforms AuthorizationService::GetCurrentPlatform() const {
    return CredentialsService->GetCredentials().CurrentPlatform;
}

int AuthorizationService::GetCurrentUserId() const {
    AuthorizationPlatforms platform = GetCurrentPlatform();
    // -1 stands for a platform that is neither the device's own nor external. For the others the
    // saved id is given as it is.
    bool isKnown = platform == AuthorizationPlatforms::AuthV2 || IsExternal(platform);
    int userId = isKnown ? CredentialsService->GetCurrentUserId() : -1;
    Log().Info(Format("GetCurrentUserId userId: {0}, CurrentPlatform: {1}", userId, EnumName(platform)));
    return userId;
}

} // namespace Tallow
