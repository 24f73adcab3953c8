/*
 * Copies the cooking event's table at Init, which has to run before the lookups, and derives a
 * level's folder and difficulty from it.
 */
#include "data/resources/CookingEventLevelsContainer.h"

#include "data/config/DataHolder.h"
#include "framework/helpers/CommonExtensions.h"

namespace Tallow {

void CookingEventLevelsContainer::Init() {
    _levels = *DataHolder::Instance().TryGetData<CookingEventLevelsData>();
}

std::string CookingEventLevelsContainer::GetRange(int level) const {
    std::string folder = "uncategorized";
    // The search runs on after a match, so where ranges overlap the last one names the folder.
    for (const LevelsRange& range : _levels.Range)
        if (range.First <= level && level <= range.Last)
            folder = Format("cooking_event_{0:00000}_{1:00000}", range.First, range.Last);
    return folder;
}

LevelType CookingEventLevelsContainer::GetDifficulty(const std::string& key) const {
    return CommonExtensions::ToEnum<LevelType>(_levels.Difficulty.at(key));
}

} // namespace Tallow
