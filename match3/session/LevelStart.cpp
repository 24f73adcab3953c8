/*
 * Fills a start with the story's building and difficulty; boosters, advantage and player keep
 * their defaults.
 */
#include "match3/session/LevelStart.h"

#include "data/story/LevelBuilding.h"

namespace Tallow {

LevelStart LevelStart::Of(int level) {
    OnLevelOpenedData opening = LevelBuilding::OpeningOf(level);
    return {.Level = level, .Building = opening.BuildingType, .LevelType = opening.LevelType};
}

} // namespace Tallow
