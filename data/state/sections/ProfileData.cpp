/*
 * Sets the mark of an external profile, and invalidates the section only when the mark is new.
 */
#include "data/state/sections/ProfileData.h"

namespace Tallow {

void ProfileData::SetExternalProfile(bool isExternal) {
    bool isNews = isExternal && !ExternalProfile();
    _externalProfile = isExternal;
    if (isNews) Invalidate();
}

} // namespace Tallow
