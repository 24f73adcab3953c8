#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// After which levels the player is asked to rate the game, and the gold for an answer.
struct RateUsConfig {
    std::vector<int> ShowLevels;
    int RateUsReward = 0;
};
BOOST_DESCRIBE_STRUCT(RateUsConfig, (), (ShowLevels, RateUsReward))

} // namespace Tallow
