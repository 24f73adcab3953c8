#include "data/story/LevelBuilding.h"

#include "data/story/FirstLevelEvent.h"

namespace Tallow {

BuildingType LevelBuilding::GetBuildingType() const {
    return OpeningOf(UserDataContainer->playerData.GetLevel()).BuildingType;
}

template <class Data>
static Data FirstEventOfLevel(int level, LevelEventType type) {
    auto levels = DataHolder::Instance().TryGetData<LevelEventsConfig>();
    int last = 0;
    for (const auto& [number, events] : *levels) last = std::max(last, ParseInt(number));
    return FirstLevelEvent<Data>(std::min(level, last), type).value_or(Data());
}

OnLevelOpenedData LevelBuilding::OpeningOf(int level) {
    return FirstEventOfLevel<OnLevelOpenedData>(level, LevelEventType::OnLevelOpened);
}

std::vector<DialogueData> LevelBuilding::TapLinesOf(int level) {
    const auto event =
        FirstEventOfLevel<SetMainCharacterDialoguesData>(level, LevelEventType::SetMainCharacterDialogues);
    std::vector<DialogueData> lines;
    for (const Dialogue& line : event.DialogueData)
        lines.push_back({.Data = line.Data, .Type = line.DialogueType, .Time = line.Time});
    return lines;
}

} // namespace Tallow
