#include "data/story/LevelContainer.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& LevelContainerLog = QLog::LoggerOf<"DataManager">;

LevelEventData LevelEvent::ToData() const {
    return {Type,      Data, Description, ImageName, SortingQueueLayer, AchievementId, AnimationClipName,
            WorkerType};
}

std::vector<LevelContainer> DataManager::Load(const DataLoader& loader) {
    constexpr const char* Folder = "config/serialized_levels";
    auto levels = loader.LoadDownloadedFolder<LevelContainer>(Folder);
    if (std::ranges::all_of(levels, [](auto& level) { return level.Level <= 0; })) {
        LevelContainerLog().Info("Load default levels data");
        levels.clear();
        for (auto& level : loader.LoadBuildInFolder<LevelContainer>(Folder))
            if (level) levels.push_back(std::move(*level));
    }
    if (levels.empty()) LevelContainerLog().Error("Cant find default levels !");
    std::ranges::stable_sort(levels, {}, &LevelContainer::Level);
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
