#pragma once
#include "data/BuildingType.h"
#include "data/state/AbstractUserData.h"

/// Small sections about where the player is and who he is.
namespace Tallow {

/// The building that the town's story is about, and the one before.
class EpisodeData : public UserData<EpisodeData> {
public:
    BuildingType Type() const { return _type; }
    BuildingType Prevtype() const { return _prevtype; }
    int ChangesCount() const { return _changesCount; }

    void OnChanged(BuildingType type);
    void FromJson(std::string_view data) override;

private:
    BuildingType _prevtype = BuildingType::None, _type = BuildingType::None;
    int _changesCount = 0;
    BOOST_DESCRIBE_CLASS(EpisodeData, (), (), (), (_prevtype, _type, _changesCount))
};

/// Whether the player is in a profile of another account.
class ProfileData : public UserData<ProfileData> {
public:
    bool ExternalProfile() const { return _externalProfile > 0; }
    void SetExternalProfile(bool isExternal);

private:
    int _externalProfile = 0;
    BOOST_DESCRIBE_CLASS(ProfileData, (), (), (), (_externalProfile))
};

struct SocialPicture {
    int Height = 0, Width = 0;
    std::string Url;
};
BOOST_DESCRIBE_STRUCT(SocialPicture, (), (Url))

struct SocialLocation {};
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
