#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// Whether the player is in a profile of another account.
class ProfileData : public UserData<ProfileData> {
public:
    bool ExternalProfile() const { return _externalProfile > 0; }
    void SetExternalProfile(bool isExternal);

private:
    int _externalProfile = 0;
    BOOST_DESCRIBE_CLASS(ProfileData, (), (), (), (_externalProfile))
};

} // namespace Tallow
