/*
 * Scans the levels after the player's, up to the last written one, for the first whose opening
 * event names the building.
 */
#include "data/story/BuildingLevels.h"

#include "data/story/LevelBuilding.h"

namespace Tallow {

std::optional<int> BuildingLevels::Next(BuildingType building) const {
    for (int level = Current() + 1, last = Levels->LastWrittenLevel(); level <= last; ++level)
        if (LevelBuilding::OpeningOf(level).BuildingType == building) return level;
    return std::nullopt;
}

// An empty answer equals no number, so it gives false.
bool BuildingLevels::GoOn(BuildingType building) const { return Next(building) == Current() + 1; }

} // namespace Tallow
