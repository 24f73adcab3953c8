#include "data/story/LevelBuilding.h"

#include "data/config/DataHolder.h"
#include "data/story/ParserManager.h"

namespace Tallow {

BuildingType LevelBuilding::GetBuildingType() const {
    auto levels = DataHolder::Instance().TryGetData<LevelEventsConfig>();
    const auto* events = levels->TryGet(std::to_string(UserDataContainer->playerData.GetLevel()));
    if (!events) return BuildingType::None;
    for (const LevelEventData& event : *events)
        if (event.Type == LevelEventType::OnLevelOpened)
            return ParserManager::Read<OnLevelOpenedData>(event.Data).BuildingType;
    return BuildingType::None;
}

} // namespace Tallow
