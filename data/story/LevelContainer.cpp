#include "data/story/LevelContainer.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"DataManager">;

LevelEventData LevelEvent::ToData() const {
    return {Type,      Data, Description, ImageName, SortingQueueLayer, AchievementId, AnimationClipName,
            WorkerType};
}

std::vector<LevelContainer> DataManager::Load(const DataLoader& loader) {
    std::vector<LevelContainer> levels;
    loader.LoadFolder(
        "config/serialized_levels",
        [&](std::string_view text) { levels.push_back(FromJson<LevelContainer>(text)); },
        [&] { levels.clear(); });
    if (levels.empty()) Log().Error("Cant find default levels !");
    std::stable_sort(levels.begin(), levels.end(),
                     [](const auto& a, const auto& b) { return a.Level < b.Level; });
    return levels;
}

LevelEventsConfig DataHelper::ParseToEditorLevelEvent(const std::vector<LevelContainer>& levels) {
    LevelEventsConfig events;
    for (const LevelContainer& level : levels)
        for (const auto& container : level._levelEventsContainers)
            events[std::to_string(level.Level)].push_back(container._levelEvent.ToData());
    return events;
}

} // namespace Tallow
