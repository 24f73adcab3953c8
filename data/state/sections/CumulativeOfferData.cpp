#include "data/state/sections/CumulativeOfferData.h"

namespace Tallow {

void CumulativeOfferData::ResetValues(int nextEventFireTime) {
    Reset();
    _nextEventFireTime = nextEventFireTime;
    Store(_cumulativeOfferStatus, Tallow::CumulativeOfferStatus::Sleep);
}

} // namespace Tallow
