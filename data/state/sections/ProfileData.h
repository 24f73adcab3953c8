#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// Whose the town on this device is. `AccountStanding` reads it.
class ProfileData : public UserData<ProfileData> {
public:
    /// The id of its profile; 0 while no server has given one, and in older saves.
    USER_PROPERTY(int, TownOwner, _townOwner)
    /// How older saves say that it is another profile's than the credentials lead to.
    bool ExternalProfile() const { return _externalProfile > 0; }
    void SetExternalProfile(bool isExternal);

private:
    int _externalProfile = 0, _townOwner = 0;
    BOOST_DESCRIBE_CLASS(ProfileData, (), (), (), (_externalProfile, _townOwner))
};

} // namespace Tallow
