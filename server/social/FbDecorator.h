#pragma once
#include "server/social/SocialNetwork.h"

namespace Tallow {

/// The sign-in with the social network, which also knows profiles and friends.
class FbDecorator : public ISocialDecorator, public IDependent {
public:
    Event<> OnLogin, OnLogout;
    /// The answers to `GetPlayerProfile` and `GetUserProfiles`, if any came.
    Event<const SocialUsers&> GetPlayerInfo, GetUsersInfo;

    SignInPlatform Platform() const override { return SignInPlatform::Fb; }
    Task<bool> InitAwaitable() override;
    bool IsInited() const override { return SocialNetwork->IsInited(); }
    bool IsAvailable() const override { return IsInited(); }
    Task<LoginResultState> LoginAwaitable() override;
    void Logout() override;
    bool IsLoggedIn() const override { return SocialNetwork->IsLoggedIn(); }
    std::string SocialUserId() const override { return SocialNetwork->SocialUserId(); }
    std::string SocialAccessToken() const override;

    bool CheckFriendsPermission() const { return SocialNetwork->CheckFriendsPermission(); }
    Task<> RefreshTokenAwaitable();
    /// None when it can't be had.
    Task<std::optional<SocialUserInfo>> GetProfileAwaitable();
    /// None when they can't be had; a player without friends has an empty list.
    Task<SocialAnswer> GetAppFriendsAwaitable();
    void GetPlayerProfile();
    void GetUserProfiles(const std::vector<std::string>& ids);

private:
    Dependency<Tallow::SocialNetwork> SocialNetwork{this};
    TaskScope _queries;
};

} // namespace Tallow
