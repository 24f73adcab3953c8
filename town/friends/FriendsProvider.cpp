/*
 * Holds the friends list, which Load fills and a logout empties.
 */
#include "town/friends/FriendsProvider.h"

namespace Tallow {

void FriendsProvider::OnInjected() {
    _logouts = FbDecorator->OnLogout.Subscribe([this] { SetFriendsData({}); });
}

void FriendsProvider::SetFriendsData(const SocialUsers& users) {
    Log().Info(Format("SetFriendsData count: {0}", users.size()));
    _friends.clear();
    for (const SocialUserInfo& user : users) _friends.emplace_back(user);
}

Task<bool> FriendsProvider::Load() {
    if (!_friends.empty()) co_return true;
    Log().Info("GetFriendsData");
    const std::string account = FbDecorator->SocialUserId();
    const SocialAnswer users = co_await FbDecorator->GetAppFriendsAwaitable();
    // During the wait the player may have changed accounts, or another call may have filled the
    // list; the late answer is then dropped, though the result still tells that the network was
    // reached.
    if (users && FbDecorator->SocialUserId() == account && _friends.empty()) SetFriendsData(*users);
    co_return users.has_value();
}

} // namespace Tallow
