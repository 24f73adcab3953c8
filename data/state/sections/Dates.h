#pragma once
#include "data/config/DataHolder.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

/// The latest date that a wait can lead to which begins now and lasts as long as the configuration says.
template <class Config>
int LatestEnd(int Config::* length, int secondsOfOne = 1) {
    const auto config = DataHolder::Instance().TryGetData<Config>();
    return config ? ServerTime::In((*config).*length * secondsOfOne) : std::numeric_limits<int>::max();
}

} // namespace Tallow
