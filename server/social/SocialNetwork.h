#pragma once
#include "data/state/sections/SocialData.h"
#include "framework/container/Dependency.h"
#include "server/social/SignInLibraries.h"
#include "server/social/SocialDecorator.h"

namespace Tallow {

using SocialUsers = std::vector<SocialUserInfo>;
using SocialAnswer = std::optional<SocialUsers>;

/// The bridge to the social network's library: the game's permissions and its three queries. Whatever goes
/// wrong is logged, and gives no answer; an empty one is the network's own.
class SocialNetwork : public IDependent {
public:
    Task<bool> Init();
    bool IsInited() const { return Sdk->IsInitialized(); }

    Task<LoginResultState> Login();
    void Logout() { Sdk->LogOut(); }
    bool IsLoggedIn() const { return Sdk->Session() != nullptr; }
    std::string SocialUserId() const;
    std::string SocialAccessToken() const;
    bool CheckFriendsPermission() const;
    Task<> RefreshAccessToken();

    /// The player comes first.
    Task<SocialAnswer> GetPlayerProfile();
    Task<SocialAnswer> GetUserProfiles(const std::vector<std::string>& ids);
    /// Those who play the game.
    Task<SocialAnswer> GetAppFriends();

private:
    Task<SocialAnswer> Query(std::string query, SocialUsers (*parse)(std::string_view));

    Dependency<ISocialSdk> Sdk{this};
};

} // namespace Tallow
