#include "data/state/sections/SocialData.h"

namespace Tallow {

void SocialData::Clear(bool oblivion) {
    if (oblivion) Reset(); // nothing of the player may stay once the account is deleted
    Invalidate();
}

} // namespace Tallow
