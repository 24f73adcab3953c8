#pragma once
#include "data/BuildingType.h"
#include "platform/core/Json.h"

namespace Tallow {

/// The level at which a building's bonus can be used.
using UnlockingBonusesConfig = OrderedMap<BuildingType, int>;

} // namespace Tallow
