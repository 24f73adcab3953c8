#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// Hard levels give coupons, enough of them a good offer.
struct CumulativeOfferConfig {
    int level = 0, couponsCount = 0;
    int timeLimit = 0, eventInterval = 0;
};
BOOST_DESCRIBE_STRUCT(CumulativeOfferConfig, (), (level, couponsCount, timeLimit, eventInterval))

} // namespace Tallow
