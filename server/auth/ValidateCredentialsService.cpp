/*
 * Decides whether the player may stay on an external profile and, if not, takes him back to the
 * device's own. Validate looks at the sign-ins first and then has ValidateProgress look for the
 * profile in the server's list; a list that can't be had speaks for keeping it. A renewed device
 * token travels inside ProgressList to SetActive, which trades it for a token of the external
 * profile. SwitchToDevice does the reading and sending that may fail before it changes anything on
 * the device.
 */
#include "server/auth/ValidateCredentialsService.h"

#include "server/api/ReportFailure.h"

namespace Tallow {

Task<bool> ValidateCredentialsService::Validate() {
    Log().Info("ValidateBind");
    AuthorizationPlatforms platform = AuthorizationService->GetCurrentPlatform();
    if (!IsExternal(platform)) co_return true;
    if (!SignIns->Fb->IsInited()) co_return true; // nobody knows yet whether he is signed in

    Log().Info("ValidateProfile");
    // Either of the two sign-ins is enough to go on; with neither the server isn't asked at all.
    bool isKept = SignIns->IsLoggedIn(platform) || SignIns->IsLoggedIn(Swap(platform));
    if (isKept) isKept = co_await ValidateProgress(platform, AuthorizationService->GetCurrentUserId());
    // A switch that fails gives false and so becomes true here: the player is still on the
    // external profile.
    co_return isKept || !co_await SwitchToDevice();
}

Task<bool> ValidateCredentialsService::ValidateProgress(AuthorizationPlatforms platform, int userId) {
    Log().Info(Format("ValidateProgress platform: {0}, userId: {1}", EnumName(platform), userId));
    ProgressList list = co_await GetProgressList();
    // A call that failed doesn't prove that the profile is gone.
    if (!list.Response) {
        Log().Info("response == null");
        co_return true;
    }
    bool isLoggedIn = SignIns->IsLoggedIn(platform);
    if (!list.Response->list.contains(userId)) {
        Log().Info(
            Format("ContainsKey == false. IsLoggedIn: {0}, platform: {1}", isLoggedIn, EnumName(platform)));
        if (isLoggedIn) SignIns->GetSocialDecorator(platform)->Logout();
        co_return false;
    }
    AuthorizationPlatforms backing = isLoggedIn ? platform : Swap(platform);
    // Asked again, since a sign-in may have ended while the list was on its way.
    if (!SignIns->IsLoggedIn(backing)) co_return false;
    Log().Info(
        Format(isLoggedIn ? "platform: {0}, IsLoggedIn: true" : "swappedPlatform: {0}, IsLoggedIn: true",
               EnumName(backing)));
    // There is a token here when the profile's own was refused, so the profile needs a new one.
    if (!list.DeviceToken.empty()) co_await SetActive(backing, userId, list.DeviceToken);
    co_return true;
}

auto ValidateCredentialsService::GetProgressList() -> Task<ProgressList> {
    ProgressList list;
    for (int renewals = 0;; ++renewals) {
        try {
            list.Response = co_await GetProgressListApi->Execute(list.DeviceToken);
            break;
        } catch (const ApiResponseException& refusal) {
            ReportFailure(Log(), Format("ApiResponseException code: {0}, e: ", refusal.ErrorCode));
            if (refusal.ErrorCode != ServerErrorCodes::InvalidAuthToken) break;
        } catch (const NotFoundAccessTokenException&) { // as good as a refused one
            ReportFailure(Log(), "GetProgressListApi Exception ");
        } catch (...) {
            ReportFailure(Log(), "GetProgressListApi Exception ");
            break;
        }
        // Counted after the attempt: were MostRenewals 1, the list would be asked for twice at
        // most, with one renewal between.
        if (renewals == MostRenewals) break;
        list.DeviceToken = co_await AuthorizationService->RenewDeviceToken();
        if (list.DeviceToken.empty()) break;
    }
    co_return list;
}

Task<> ValidateCredentialsService::SetActive(AuthorizationPlatforms platform, int userId,
                                             std::string deviceToken) {
    try {
        SetProgressActiveResponse response = co_await SetProgressActiveApi->Execute(userId, deviceToken);
        // Read after the answer, so that changes made during the wait aren't overwritten. If the
        // call fails, the old credentials stay and the profile is still kept.
        AccessCredentionals credentials = CredentialsService->GetCredentials();
        credentials.UseExternalProfile(platform, userId, response.atn);
        CredentialsService->SetCredentials(credentials);
    } catch (...) {
        ReportFailure(Log(), "SetProgressActiveApi Exception ");
    }
}

Task<bool> ValidateCredentialsService::SwitchToDevice() {
    Log().Info("SwitchToDevice");
    try {
        const std::optional<DataGetResponse> town = co_await ReadOwnTown();
        // This must come before the credentials change, while they still lead to the profile that
        // is being left.
        if (town) co_await SendLastChanges();
        AccessCredentionals credentials = CredentialsService->GetCredentials();
        credentials.UseOwnProfile();
        // Without a town he plays on the device's state already, so new credentials are enough and
        // OnStateReplaced isn't raised.
        town ? ServerDataProvider->MoveTo(credentials, *town)
             : CredentialsService->SetCredentials(credentials);
        UserDataContainer->generalData.SetWasBindPlatform(SignInPlatform::None);
        UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
        WinnersEvent->Forget();
        BoosterEvent->Forget();
        if (town) OnStateReplaced.Raise();
        co_return true;
    } catch (...) {
        ReportFailure(Log(), "SwitchToDevice ");
    }
    co_return false;
}

Task<std::optional<DataGetResponse>> ValidateCredentialsService::ReadOwnTown() {
    std::optional<DataGetResponse> town;
    co_await AuthorizationService->WithDeviceToken([&](std::string token) -> Task<> {
        if (Account->TownOwner() != CredentialsService->GetCredentials().UserIdAuthV2)
            town = co_await DataGetAuthV2Api->Execute(token);
    });
    co_return town;
}

Task<> ValidateCredentialsService::SendLastChanges() {
    try {
        co_await CloudCopy->Synchronization();
    } catch (const BadResponseException&) {
        throw;
    } catch (const ApiResponseException&) {
        ReportFailure(Log(), "Leaving a profile ");
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(Log(), "Leaving a profile ");
    }
}

} // namespace Tallow
