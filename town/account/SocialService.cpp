/*
 * Leads a sign-in through its stages: the login itself, the binding, the choice between this town
 * and the newest other one, and the reward. `SelectProgress` is the shared middle part, used by a
 * fresh login and by `FinishBind` for a binding made elsewhere. While that choice is pending, a
 * mark in the saved data says so, and lets a failure undo the sign-in. Both the choice and signing
 * out go through `SecureTown` first, so that this town is in the cloud before another can replace
 * it.
 */
#include "town/account/SocialService.h"

#include "data/config/DataHolder.h"
#include "framework/core/Outliving.h"
#include "server/api/ConnectionReachability.h"
#include "server/api/ReportFailure.h"
#include "town/account/prompt/ForceWindowModelData.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/loading/ScreenLock.h"

namespace Tallow {

Task<bool> SocialService::LoginFb(std::string place, Delegate<void()> onBindDone) {
    return Outliving(LoginPlatform(std::move(place), *SignIns->Fb, *LoginFbService, std::move(onBindDone)));
}

Task<bool> SocialService::LoginApple(std::string place, Delegate<void()> onBindDone) {
    return Outliving(
        LoginPlatform(std::move(place), *SignIns->Apple, *LoginAppleService, std::move(onBindDone)));
}

Task<> SocialService::LogoutFb() { return Outliving(LogoutPlatform(*SignIns->Fb)); }

Task<> SocialService::LogoutApple() { return Outliving(LogoutPlatform(*SignIns->Apple)); }

Task<bool> SocialService::LoginPlatform(std::string place, ISocialDecorator& signIn,
                                        ILoginService& loginService, Delegate<void()> onBindDone) {
    const SignInPlatform platform = signIn.Platform();
    Log().Info("LoginPlatform " + EnumName(platform));
    try {
        const LoginResultState result = co_await LoginAndBind(place, signIn, loginService);
        if (result == LoginResultState::Failed) TellOfFailure(signIn);
        if (result != LoginResultState::Success) co_return false;
        if (onBindDone) onBindDone();
        // With the other town comes another map, which gives the reward itself.
        if (co_await SelectProgress(platform)) co_await GiveReward();
        UpdateGroupEventsData();
        co_return true;
    } catch (const CancelledError&) { // its scene has ended
    } catch (...) {
        ReportFailure(Log(), "LoginPlatform ");
        // `SelectProgress` sets this mark and clears it at its end. A throw in between finds it
        // and signs him out; one from the reward, after the clearing, leaves him signed in.
        if (UserDataContainer->generalData.WasBindPlatform() == platform) { // so that he can try again
            signIn.Logout();
            NoteSignIn(SignInPlatform::None);
        }
        TellOfFailure(signIn);
    }
    co_return false;
}

Task<LoginResultState> SocialService::LoginAndBind(std::string place, ISocialDecorator& signIn,
                                                   ILoginService& loginService) {
    // Ends with this method, so the choice window that `LoginPlatform` may open next isn't under
    // this lock.
    const ScreenLock lock;
    const std::string name = EnumName(signIn.Platform());
    const LoginResultState result = co_await loginService.LoginAwaitable(place);
    if (result != LoginResultState::Success) {
        result == LoginResultState::Failed ? Log().Error("cant login " + name)
                                           : Log().Info("cancel login " + name);
        co_return result;
    }
    Log().Info("LoginAwaitable " + name);
    AmplitudeEventsProvider->SettingsAction(ToLower(name) + "_login");
    if (co_await BindPlatformService->BindPlatform(signIn.Platform())) co_return result;
    // Undone because he would otherwise stay signed in without a binding. It also lets
    // `TellOfFailure` name the sign-in and not the connection.
    signIn.Logout();
    Log().Error("failed to bind " + name);
    co_return LoginResultState::Failed;
}

Task<bool> SocialService::SelectProgress(SignInPlatform platform) {
    if (!SignIns->IsLoggedIn(platform)) co_return true; // no longer
    NoteSignIn(platform);
    const GetProgressListResponse profiles = co_await ListProfiles();
    if (!co_await SecureTown()) co_return false; // the next visit goes on with the sign-in
    AccessCredentionals credentials = CredentialsService->GetCredentials();
    std::optional<std::pair<int, ProgressData>> newest;
    for (const auto& [userId, progress] : profiles.list) {
        // The device's own profile may be listed under either id; without this he could be asked
        // to choose between his town and itself.
        if (userId == AuthorizationService->GetCurrentUserId() || userId == credentials.UserIdAuthV2)
            continue;
        // Only a strictly later time wins: of 10, 30 and 30 the first 30 is kept.
        if (!newest || progress.updated_at > newest->second.updated_at) newest.emplace(userId, progress);
    }
    bool staysHere = true;
    if (newest)
        staysHere = co_await SelectProfileCommand->Execute(newest->first, newest->second, platform);
    else if (credentials.CurrentPlatform == AuthorizationPlatforms::AuthV2) {
        // There is no other town to offer: the profile stays the same, and its id and token are
        // entered under the platform. Credentials that are already on another platform are left
        // alone.
        credentials.UseExternalProfile(ToAuthPlatform(platform), credentials.UserIdAuthV2,
                                       credentials.AccessTokenAuthV2);
        CredentialsService->SetCredentials(credentials);
    }
    NoteSignIn(SignInPlatform::None);
    co_return staysHere;
}

Task<GetProgressListResponse> SocialService::ListProfiles() {
    const ScreenLock lock;
    GetProgressListResponse profiles;
    co_await Synchronization->WithRenewedToken(
        [&]() -> Task<> { profiles = co_await GetProgressListApi->Execute(); });
    Log().Info("SelectProgress list: " + ToJson(profiles.list));
    co_return profiles;
}

Task<bool> SocialService::SecureTown() {
    // Locks for one attempt at a time, so this lock is gone while the player is asked in between.
    const auto upload = [this]() -> Task<bool> {
        const ScreenLock lock;
        co_return co_await Synchronization->Upload();
    };
    if (co_await upload()) co_return true;
    std::optional<SynchronizationResult> newer = co_await Synchronization->TakeConflict();
    if (newer && !co_await SelectProfileCommand->Execute(std::move(*newer))) co_return false;
    // Once more, also where only the answer was lost, or another device came in between.
    if (!co_await upload()) throw InvalidOperationError("The town can't be brought to the cloud");
    co_return true;
}

void SocialService::NoteSignIn(SignInPlatform platform) {
    UserDataContainer->generalData.SetWasBindPlatform(platform);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

void SocialService::HandleBindResult(SignInPlatform platform, Delegate<void()> callback) {
    Log().Info("HandleBindResult " + EnumName(platform));
    AppScope().Run(FinishBind(platform, std::move(callback)));
}

Task<> SocialService::FinishBind(SignInPlatform platform, Delegate<void()> callback) {
    try {
        if (!co_await SelectProgress(platform)) co_return;
        // With `FirstRewardLevel` 3, a player of level 2 is passed over here and one of level 3
        // goes on to `GiveReward`. `LoginPlatform` has no such limit.
        if (UserDataContainer->playerData.GetLevel() >= FirstRewardLevel) co_await GiveReward();
    } catch (const CancelledError&) { // its scene has ended
    } catch (...) {
        ReportFailure(Log(), "HandleBindResult ");
    }
    // Reached after a failure or a cancellation as well, so the caller can go on.
    callback();
}

Task<SignInPlatform> SocialService::ResumeLogin() {
    if (Account->State() != AccountState::SigningIn || !ConnectionReachability::InternetConnectionOn())
        co_return SignInPlatform::None;
    // The first platform that binds ends the search. One that is signed in but can't be bound is
    // passed over, and isn't signed out here.
    for (const SignInPlatform platform : {SignInPlatform::Fb, SignInPlatform::Apple}) {
        if (!SignIns->IsLoggedIn(platform)) continue;
        Log().Info("ResumeLogin " + EnumName(platform));
        const ScreenLock lock;
        if (co_await BindPlatformService->BindPlatform(platform)) co_return platform;
    }
    co_return SignInPlatform::None;
}

Task<> SocialService::GetReward() { return Outliving(GiveReward()); }

Task<> SocialService::GiveReward() {
    Log().Info("GetReward");
    const int gold = CheckConfig().Price;
    GeneralData& general = UserDataContainer->generalData;
    if (!SignIns->Fb->IsLoggedIn() || general.GetSocialReward()) co_return;
    {
        const ScreenLock lock;
        general.SetGetSocialReward(true); // first, so that no save holds the gold without it
        PlayerProfile->AddGold(gold);
        co_await Synchronization->UntilIdle(); // a run that is under way may have missed the gold
        co_await Synchronization->Synchronization();
    }
    co_await Quietly(OpenWindowCommand->ExecuteAndWaitClosed<ForceFbConfirmWindowModel>());
}

Task<> SocialService::LogoutPlatform(ISocialDecorator& signIn) {
    const std::string name = EnumName(signIn.Platform());
    Log().Info("LogoutPlatform: " + name);
    if (!signIn.IsLoggedIn()) co_return;
    AmplitudeEventsProvider->SettingsAction(ToLower(name) + "_logout");
    try {
        // Nothing is unbound before the town is in the cloud. If he takes the newer copy instead,
        // this ends here and he stays signed in.
        if (!co_await SecureTown()) co_return;
        const ScreenLock lock;
        // The binding ends first and the sign-in second, so when the first fails he is still
        // signed in and can try again.
        if (!co_await BindPlatformService->UnbindPlatform(signIn.Platform())) co_return TellOfFailure(signIn);
        AmplitudeEventsProvider->FacebookLogout("settings", UserDataContainer->generalData.RunCounter, "");
        signIn.Logout();
        NoteSignIn(SignInPlatform::None);
    } catch (const CancelledError&) { // its scene has ended
    } catch (...) {
        ReportFailure(Log(), "LogoutPlatform ");
        TellOfFailure(signIn);
    }
}

// Called after the choice whichever town was taken; an event that hasn't started on the server
// isn't refreshed.
void SocialService::UpdateGroupEventsData() {
    if (WinnersEvent->IsEventStartedOnServer()) WinnersEvent->Refresh();
    if (BoosterEvent->IsEventStartedOnServer()) BoosterEvent->Refresh();
}

void SocialService::TellOfFailure(const ISocialDecorator& signIn) {
    if (ProfileDeletion::IsDone()) return; // the farewell tells enough
    OpenWindowCommand->Execute<NoConnectionWindowModel>(signIn.IsLoggedIn() ? ConnectionType::internet
                                                        : signIn.Platform() == SignInPlatform::Fb
                                                            ? ConnectionType::fb
                                                            : ConnectionType::apple);
}

bool SocialService::IsApplyForceFlow() {
    const int firstLevel = CheckConfig().ForceLevel;
    // With a `ForceLevel` of 5, level 4 isn't invited and level 5 is, unless he is signed in or
    // `WasLogin` holds.
    return !SignIns->Fb->IsLoggedIn() && !UserDataContainer->generalData.WasLogin() &&
           UserDataContainer->playerData.GetLevel() >= firstLevel;
}

Task<> SocialService::ShowForceWindow() {
    Log().Info("ShowForceWindow");
    // This is no coroutine, so a missing config throws at the call and not when the task is
    // awaited.
    const ForceSocialConfig& config = CheckConfig();
    return OpenWindowCommand->ExecuteAndWaitClosed<ForceFbWindowModel>(
        {.Price = config.Price, .NotNowTime = config.notNowTime, .DiscardTime = config.discardTime});
}

const ForceSocialConfig& SocialService::CheckConfig() {
    // Looked up at the first use and held from then on, which keeps the returned reference valid.
    // A failed lookup isn't remembered: the next call tries again.
    if (!_config) _config = DataHolder::Instance().TryGetData<ForceSocialConfig>();
    if (!_config) throw NotFoundError("Force Social Config not found");
    return *_config;
}

} // namespace Tallow
