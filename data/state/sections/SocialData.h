#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

struct SocialPicture {
    int Height = 0, Width = 0;
    std::string Url;
};
BOOST_DESCRIBE_STRUCT(SocialPicture, (), (Url))

/// Known while the game runs, and never stored.
struct SocialLocation {
    std::string Id, City, Country;
};
BOOST_DESCRIBE_STRUCT(SocialLocation, (), ())

/// The player's profile in the social network, in that network's names.
struct SocialUserInfo {
    std::string id;
    SocialPicture Picture;
    std::string email, first_name, last_name, gender, name_format, short_name;
    SocialLocation location;
};
BOOST_DESCRIBE_STRUCT(SocialUserInfo, (),
                      (id, Picture, email, first_name, last_name, gender, name_format, short_name, location))

/// Who the player is in the social network.
class SocialData : public UserData<SocialData> {
public:
    USER_PROPERTY(SocialUserInfo, UserProfile, _userProfile)
    void Clear(bool oblivion) override;

private:
    SocialUserInfo _userProfile;
    BOOST_DESCRIBE_CLASS(SocialData, (), (), (), (_userProfile))
};

} // namespace Tallow
