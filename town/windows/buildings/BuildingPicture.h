#pragma once
#include "data/BuildingType.h"
#include "platform/graphics/Sprite.h"

namespace Tallow {

/// What a window shows of a building: the very stage in which it stands, or else the building at large.
std::shared_ptr<const Sprite> BuildingPicture(BuildingType building);

} // namespace Tallow
