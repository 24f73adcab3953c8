#pragma once
#include "data/state/sections/SocialData.h"

namespace Tallow {

/// A friend as the lists show him.
struct FriendsData {
    explicit FriendsData(const SocialUserInfo& user)
        : Uid(user.id), FirstName(user.first_name), LastName(user.last_name), PictureUrl(user.Picture.Url) {}

    std::string Uid, FirstName, LastName, PictureUrl;
};

} // namespace Tallow
