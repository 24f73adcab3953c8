/*
 * Looks up which building a level belongs to from its first OnLevelOpened event; without one, a
 * default OnLevelOpenedData is returned.
 */
#include "data/story/LevelBuilding.h"

#include "data/story/FirstLevelEvent.h"
#include "data/story/LevelEventsGetter.h"

namespace Tallow {

BuildingType LevelBuilding::GetBuildingType() const {
    return OpeningOf(UserDataContainer->playerData.GetLevel()).BuildingType;
}

OnLevelOpenedData LevelBuilding::OpeningOf(int level) {
    // With a story of 100 levels, level 120 is answered as 100.
    const int told = std::min(level, LevelEventDatasContainer::LastLevel());
    return FirstLevelEvent<OnLevelOpenedData>(told, LevelEventType::OnLevelOpened)
        .value_or(OnLevelOpenedData());
}

} // namespace Tallow
