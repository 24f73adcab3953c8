#include "data/state/ProfileSections.h"

namespace Tallow {

void EpisodeData::OnChanged(BuildingType type) {
    if (type == _type) return;
    if (_type != BuildingType::None) {
        _prevtype = _type;
        ++_changesCount;
    }
    Store(_type, type);
}

void EpisodeData::FromJson(std::string_view data) {
    UserData::FromJson(data);
    Invalidate();
}

void ProfileData::SetExternalProfile(bool isExternal) {
    bool isNews = isExternal && !ExternalProfile();
    _externalProfile = isExternal;
    if (isNews) Invalidate();
}

void SocialData::Clear(bool oblivion) {
    if (oblivion) Reset(); // nothing of the player may stay once the account is deleted
    Invalidate();
}

} // namespace Tallow
