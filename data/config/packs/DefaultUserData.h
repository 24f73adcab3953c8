#pragma once
#include "data/BoardTypes.h"
#include "platform/core/Json.h"

namespace Tallow {

/// What a new player starts with.
struct DefaultUserData {
    OrderedMap<std::string, int> PlayerData;
    OrderedMap<BonusType, int> Bonuses;
};
BOOST_DESCRIBE_STRUCT(DefaultUserData, (), (PlayerData, Bonuses))

} // namespace Tallow
