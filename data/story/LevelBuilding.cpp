#include "data/story/LevelBuilding.h"

#include "data/config/DataHolder.h"
#include "data/story/ParserManager.h"

namespace Tallow {

BuildingType LevelBuilding::GetBuildingType() const {
    return OpeningOf(UserDataContainer->playerData.GetLevel()).BuildingType;
}

OnLevelOpenedData LevelBuilding::OpeningOf(int level) {
    auto levels = DataHolder::Instance().TryGetData<LevelEventsConfig>();
    int last = 0;
    for (const auto& [number, events] : *levels) last = std::max(last, ParseInt(number));
    if (const auto* events = levels->TryGet(std::to_string(std::min(level, last))))
        for (const LevelEventData& event : *events)
            if (event.Type == LevelEventType::OnLevelOpened)
                return dynamic_cast<OnLevelOpenedData&>(
                    *ParserManager::DeserializeData(event.Data, event.Type));
    return {};
}

} // namespace Tallow
