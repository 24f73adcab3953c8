#include "server/auth/ValidateCredentialsService.h"

#include "server/api/ReportFailure.h"

namespace Tallow {

Task<bool> ValidateCredentialsService::Validate() {
    Log().Info("ValidateBind");
    AuthorizationPlatforms platform = AuthorizationService->GetCurrentPlatform();
    if (!IsExternal(platform)) co_return true;
    if (!SignIns->Fb->IsInited()) co_return true; // nobody knows yet whether he is signed in

    Log().Info("ValidateProfile");
    bool isKept = SignIns->IsLoggedIn(platform) || SignIns->IsLoggedIn(Swap(platform));
    if (isKept) isKept = co_await ValidateProgress(platform, AuthorizationService->GetCurrentUserId());
    if (!isKept) co_await SwitchToDevice();
    co_return isKept;
}

Task<bool> ValidateCredentialsService::ValidateProgress(AuthorizationPlatforms platform, int userId) {
    Log().Info(Format("ValidateProgress platform: {0}, userId: {1}", EnumName(platform), userId));
    ProgressList list = co_await GetProgressList();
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
    if (!SignIns->IsLoggedIn(backing)) co_return false;
    Log().Info(
        Format(isLoggedIn ? "platform: {0}, IsLoggedIn: true" : "swappedPlatform: {0}, IsLoggedIn: true",
               EnumName(backing)));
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
        AccessCredentionals credentials = CredentialsService->GetCredentials();
        credentials.UseExternalProfile(platform, userId, response.atn);
        CredentialsService->SetCredentials(credentials);
    } catch (...) {
        ReportFailure(Log(), "SetProgressActiveApi Exception ");
    }
}

Task<> ValidateCredentialsService::SwitchToDevice() {
    Log().Info("SwitchToDevice");
    WinnersEvent->Forget();
    BoosterEvent->Forget();
    UserDataContainer->generalData.SetWasBindPlatform(SignInPlatform::None);
    AccessTokenReseter->ResetToken();
    co_await AuthorizationService->Authorise();
    // Otherwise he has played on the device's profile all along, and its copy is no newer than his state.
    if (UserDataContainer->profileData.ExternalProfile()) co_await LoadDeviceProfile();
}

Task<> ValidateCredentialsService::LoadDeviceProfile() {
    try {
        ServerDataProvider->ApplyServerData(co_await DataGetAuthV2Api->Execute());
        OnStateReplaced.Raise();
    } catch (...) {
        ReportFailure(Log(), "SwitchToDevice ");
    }
}

} // namespace Tallow
