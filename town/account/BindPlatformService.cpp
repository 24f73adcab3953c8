/*
 * Ties a social sign-in to the player's account and unties it again. BindPlatform and
 * UnbindPlatform run their work through Try, which turns a failure into false. Bind replaces an
 * older binding of the platform, while Unbind ends it and lets GoOnWithout choose the credentials
 * to go on with. Those are changed in a local copy and take effect once handed to SetCredentials
 * or MoveTo.
 */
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
    // Also reached when Bind found the same binding already there, since that counts as success.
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

// What `work` throws is logged and becomes false, so the steps below can simply throw to break
// off.
Task<bool> BindPlatformService::Try(std::string name, Task<> work) {
    try {
        co_await work;
        co_return true;
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(Log(), name + " NotFoundAccessTokenException. ");
        AccessTokenReseter->ResetDeviceToken(); // to lose a sign-in's would take him to another town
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
    // Bind and Unbind take an Id of 0 to mean that the platform has no binding.
    co_return Binding();
}

Task<> BindPlatformService::Bind(const ISocialDecorator& signIn) {
    co_await Synchronization->UntilIdle(); // it may be renewing the token
    co_await AuthorizationService->Authorise();
    Log().Info("Bind");
    Binding old = co_await FindBinding(signIn.Platform());
    // The same social user again is no failure: nothing is sent, and Try gives true.
    if (old.Id != 0 && old.UserId == signIn.SocialUserId())
        co_return Log().Warn(Format("platform: {0}, already bind", EnumName(signIn.Platform())));
    // A binding to another social user is ended before the new one is made.
    if (old.Id != 0) co_await UnbindPlatformApi->Execute(signIn.Platform(), old.Id);
    co_await BindPlatformApi->Execute(signIn);
}

/// Once the binding has ended he has to go, so what may fail comes first: a sign-out that breaks off leaves
/// him where he was.
Task<> BindPlatformService::Unbind(SignInPlatform platform) {
    Log().Info("Unbind");
    const Binding binding = co_await FindBinding(platform);
    const std::optional<DataGetResponse> ownTown = co_await Validation->ReadOwnTown();
    // Without a binding he still goes on to GoOnWithout, so an attempt that broke off after
    // EndBinding can be completed by a second one.
    if (binding.Id == 0)
        Log().Error(Format("No bind for current platform: {0}", EnumName(platform)));
    else
        co_await EndBinding(platform, binding.Id);
    co_await GoOnWithout(platform, ownTown);
}

Task<> BindPlatformService::EndBinding(SignInPlatform platform, int id) {
    // Only these two failures are passed over. Other exceptions go up to Try, and GoOnWithout is
    // not reached.
    try {
        co_await UnbindPlatformApi->Execute(platform, id);
    } catch (const BadResponseException&) {
        ReportFailure(Log(), "The unbinding may have arrived. "); // one that is left does no harm
    } catch (const NetworkException&) {
        ReportFailure(Log(), "The unbinding may have arrived. ");
    }
}

Task<GetProgressListResponse> BindPlatformService::ListProfiles() {
    GetProgressListResponse profiles;
    // The lambda hands its result over by reference. `profiles` lives in this coroutine's frame,
    // which stays until the awaited call is done.
    co_await AuthorizationService->WithDeviceToken(
        [&](std::string token) -> Task<> { profiles = co_await GetProgressListApi->Execute(token); });
    Log().Info("progressList: " + ToJson(profiles.list));
    co_return profiles;
}

Task<> BindPlatformService::GoOnWithout(SignInPlatform platform, std::optional<DataGetResponse> ownTown) {
    const SignInPlatform other = Swap(platform);
    GetProgressListResponse profiles;
    // If he isn't signed in there, the list stays empty and neither `contains` below can match.
    if (SignIns->IsLoggedIn(other)) profiles = co_await ListProfiles();
    AccessCredentionals credentials = CredentialsService->GetCredentials();
    const int userId = AuthorizationService->GetCurrentUserId();
    Log().Info(Format("GetCurrentUserId: {0}", userId));
    // The current profile is also listed for the other sign-in: he stays in it with the token just
    // received, and the scene is not reloaded.
    if (profiles.list.contains(userId)) {
        Log().Info(Format("CurrentPlatform1: {0}", EnumName(other)));
        const SetProgressActiveResponse active =
            co_await SetProgressActiveApi->Execute(userId, credentials.AccessTokenAuthV2);
        credentials.UseExternalProfile(ToAuthPlatform(other), userId, active.atn);
        co_return CredentialsService->SetCredentials(credentials);
    }
    credentials.UseOwnProfile();
    // `UseOwnProfile` comes first, as this looks up his own id. If it is listed, he uses his own
    // profile through the other sign-in.
    if (profiles.list.contains(credentials.UserIdAuthV2)) {
        Log().Info(Format("CurrentPlatform2: {0}", EnumName(other)));
        credentials.UseExternalProfile(ToAuthPlatform(other), credentials.UserIdAuthV2,
                                       credentials.AccessTokenAuthV2);
    } else if (SignIns->IsLoggedIn(other)) {
        Log().Error(Format("Unexpected logout! {0}", EnumName(other)));
        // None of the listed profiles fits, so the other sign-in ends too and his own profile
        // remains.
        SignIns->GetSocialDecorator(other)->Logout();
    }
    // Lets a running synchronization end before the credentials change.
    co_await Synchronization->UntilIdle();
    // If no town could be read, only the credentials change and the scene stays. Otherwise the
    // town read before the unbinding is moved in along with them.
    if (!ownTown) co_return CredentialsService->SetCredentials(credentials);
    ServerDataProvider->MoveTo(credentials, *ownTown);
    SelectProfileCommand->ReloadScene();
}

} // namespace Tallow
