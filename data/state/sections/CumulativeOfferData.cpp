/*
 * Restarts the coupon offer's wait and keeps its next date within the configured interval.
 */
#include "data/state/sections/CumulativeOfferData.h"

#include "data/config/packs/CumulativeOfferConfig.h"
#include "data/state/sections/Dates.h"

namespace Tallow {

void CumulativeOfferData::ResetValues(int nextEventFireTime) {
    Reset();
    _nextEventFireTime = nextEventFireTime;
    // Sleep has to be set here because a fresh section starts as ReadyToActivate.
    Store(_cumulativeOfferStatus, Tallow::CumulativeOfferStatus::Sleep);
}

void CumulativeOfferData::KeepInReach() {
    if (_nextEventFireTime > ServerTime::ToUnixTimeSeconds())
        Limit(_nextEventFireTime, LatestEnd(&CumulativeOfferConfig::eventInterval));
}

} // namespace Tallow
