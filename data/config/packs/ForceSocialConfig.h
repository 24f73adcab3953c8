#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// When the player is asked to sign in to a social network, and the gold for it.
struct ForceSocialConfig {
    int ForceLevel = 0, Price = 0;
    int notNowTime = 0;  // seconds
    int discardTime = 0; // days
};
BOOST_DESCRIBE_STRUCT(ForceSocialConfig, (), (ForceLevel, Price, notNowTime, discardTime))

} // namespace Tallow
