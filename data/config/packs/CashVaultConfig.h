#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// The vault saves gold with each won level, to be bought as a whole.
struct CashVaultConfig {
    int level = 0; // of the player, from which it is there
    int eventInterval = 0;
    int count = 0; // put in for each coin won
    int minValue = 0, maxValue = 0;
};
BOOST_DESCRIBE_STRUCT(CashVaultConfig, (), (level, eventInterval, count, minValue, maxValue))

} // namespace Tallow
