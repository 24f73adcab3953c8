/*
 * Passes sign-in calls on to the social network and turns its answers into events or plain values.
 * Profiles can be had in two ways: awaited by the caller, or queried in the background and
 * delivered through an event.
 */
#include "server/social/FbDecorator.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

// Without an answer nothing is raised, so listeners can't count on hearing back. `logged` and
// `listeners` are held by pointer and reference across the wait, and must outlive it; the callers
// pass literals and member events.
static Task<> RelayUsers(Task<SocialAnswer> query, const char* logged, Event<const SocialUsers&>& listeners) {
    const SocialAnswer users = co_await query;
    if (!users) co_return;
    Log().Info(logged);
    listeners.Raise(*users);
}

Task<bool> FbDecorator::InitAwaitable() {
    Log().Info("InitAwaitable");
    return SocialNetwork->Init();
}

Task<LoginResultState> FbDecorator::LoginAwaitable() {
    Log().Info("LoginAwaitable");
    LoginResultState state = co_await SocialNetwork->Login();
    if (state == LoginResultState::Success) {
        Log().Info(Format("OnSocialLogin IsLoggedIn: {0}", IsLoggedIn()));
        // Listeners are told before the awaiting caller gets its `Success`.
        Guarded("Telling of the sign-in", [&] { OnLogin.Raise(); });
    }
    co_return state;
}

void FbDecorator::Logout() {
    Log().Info("Logout");
    SocialNetwork->Logout();
    OnLogout.Raise();
}

std::string FbDecorator::SocialAccessToken() const {
    return IsLoggedIn() ? SocialNetwork->SocialAccessToken() : "";
}

Task<> FbDecorator::RefreshTokenAwaitable() {
    Log().Info("RefreshTokenAwaitable");
    return SocialNetwork->RefreshAccessToken();
}

Task<std::optional<SocialUserInfo>> FbDecorator::GetProfileAwaitable() {
    Log().Info("GetProfileAwaitable");
    const SocialAnswer users = co_await SocialNetwork->GetPlayerProfile();
    // No answer, an empty list and a first user without an id all count as no profile.
    if (!users || users->empty() || users->front().id.empty()) co_return std::nullopt;
    co_return users->front();
}

Task<SocialAnswer> FbDecorator::GetAppFriendsAwaitable() {
    Log().Info("GetAppFriendsAwaitable");
    return SocialNetwork->GetAppFriends();
}

void FbDecorator::GetPlayerProfile() {
    Log().Info("GetPlayerProfile");
    _queries.Run(RelayUsers(SocialNetwork->GetPlayerProfile(), "OnGetPlayerInfo", GetPlayerInfo));
}

void FbDecorator::GetUserProfiles(const std::vector<std::string>& ids) {
    Log().Info("GetUserProfiles");
    _queries.Run(RelayUsers(SocialNetwork->GetUserProfiles(ids), "OnGetUsersInfo", GetUsersInfo));
}

} // namespace Tallow
