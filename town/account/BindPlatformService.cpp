#include "town/account/BindPlatformService.h"

#include "server/api/ReportFailure.h"

namespace Tallow {

Task<bool> BindPlatformService::BindPlatform(SignInPlatform platform) {
    Log().Info(Format("BindPlatform {0}", EnumName(platform)));
    if (!SignIns->IsLoggedIn(platform)) {
        Log().Error("Bind is possible only if we are login !");
        co_return false;
    }
    bool isBound = co_await Try("Bind", Bind(*SignIns->GetSocialDecorator(platform)));
    if (!isBound) co_return false;
    AmplitudeEventsProvider->UpdateProfile(CredentialsService->GetCredentials().UserIdAuthV2External,
                                           platform == SignInPlatform::Fb ? "FB_login" : "Apple_login", true,
                                           "");
    Log().Info(Format("BindPlatform {0} Done", EnumName(platform)));
    co_return true;
}

Task<bool> BindPlatformService::UnbindPlatform(SignInPlatform platform) {
    Log().Info(Format("UnbindPlatform {0}", EnumName(platform)));
    if (platform == SignInPlatform::None) co_return false;
    co_return co_await Try("Unbind", Unbind(platform));
}

Task<bool> BindPlatformService::Try(std::string name, Task<> work) {
    try {
        co_await work;
        co_return true;
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(Log(), name + " NotFoundAccessTokenException. ");
        AccessTokenReseter->ResetToken();
    } catch (...) {
        ReportFailure(Log(), name + " exception. ");
    }
    co_return false;
}

auto BindPlatformService::FindBinding(SignInPlatform platform) -> Task<Binding> {
    GetPlatformListResponse bindings = co_await GetPlatformListApi->Execute();
    Log().Info("list: " + ToJson(bindings.list));
    for (const auto& [id, binding] : bindings.list)
        if (binding.platformId == int(platform)) co_return Binding{id, binding.platformUserId};
    co_return Binding();
}

Task<> BindPlatformService::Bind(const ISocialDecorator& signIn) {
    co_await Synchronization->UntilIdle(); // it may be renewing the token
    co_await AuthorizationService->Authorise();
    Log().Info("Bind");
    Binding old = co_await FindBinding(signIn.Platform());
    if (old.Id != 0 && old.UserId == signIn.SocialUserId())
        co_return Log().Warn(Format("platform: {0}, already bind", EnumName(signIn.Platform())));
    if (old.Id != 0) co_await UnbindPlatformApi->Execute(signIn.Platform(), old.Id);
    co_await BindPlatformApi->Execute(signIn);
}

Task<> BindPlatformService::Unbind(SignInPlatform platform) {
    Log().Info("Unbind");
    Binding binding = co_await FindBinding(platform);
    if (binding.Id == 0)
        co_return Log().Error(Format("No bind for current platform: {0}", EnumName(platform)));
    co_await UnbindPlatformApi->Execute(platform, binding.Id);
    co_await GoOnWithout(platform);

    if (!UserDataContainer->profileData.ExternalProfile()) co_return;
    co_await Synchronization->WithRenewedToken([this]() -> Task<> {
        // The state is that of the profile he has left.
        ServerDataProvider->ApplyServerData(co_await DataGetAuthV2Api->Execute());
    });
    SelectProfileCommand->ReloadScene();
}

Task<GetProgressListResponse> BindPlatformService::ListProfiles() {
    try {
        co_return co_await GetProgressListApi->Execute(
            CredentialsService->GetCredentials().AccessTokenAuthV2);
    } catch (const ApiResponseException& refusal) {
        if (refusal.ErrorCode != ServerErrorCodes::InvalidAuthToken) throw;
    }
    co_return co_await GetProgressListApi->Execute(co_await AuthorizationService->RenewDeviceToken());
}

/// All is asked with the device's own token before anything changes, so a failure leaves him where he was.
Task<> BindPlatformService::GoOnWithout(SignInPlatform platform) {
    int userId = AuthorizationService->GetCurrentUserId();
    GetProgressListResponse profiles = co_await ListProfiles();
    AccessCredentionals before = CredentialsService->GetCredentials();
    Log().Info("progressList: " + ToJson(profiles.list));
    Log().Info(Format("GetCurrentUserId: {0}", userId));

    SignInPlatform other = Swap(platform);
    if (SignIns->IsLoggedIn(other) && profiles.list.contains(userId)) {
        Log().Info(Format("CurrentPlatform1: {0}", EnumName(other)));
        SetProgressActiveResponse active =
            co_await SetProgressActiveApi->Execute(userId, before.AccessTokenAuthV2);
        co_return UseProfile(other, userId, active.atn);
    }
    if (IsExternal(before.CurrentPlatform)) AccessTokenReseter->ResetToken();
    if (!SignIns->IsLoggedIn(other)) co_return;
    if (profiles.list.contains(before.UserIdAuthV2)) {
        Log().Info(Format("CurrentPlatform2: {0}", EnumName(other)));
        UseProfile(other, before.UserIdAuthV2, before.AccessTokenAuthV2);
    } else {
        Log().Error(Format("Unexpected logout! {0}", EnumName(other)));
        SignIns->GetSocialDecorator(other)->Logout();
    }
}

void BindPlatformService::UseProfile(SignInPlatform platform, int userId, std::string accessToken) {
    AccessCredentionals credentials = CredentialsService->GetCredentials();
    credentials.UseExternalProfile(ToAuthPlatform(platform), userId, std::move(accessToken));
    CredentialsService->SetCredentials(credentials);
}

} // namespace Tallow
