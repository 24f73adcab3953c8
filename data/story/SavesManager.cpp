/*
 * Builds the table of the town's changes by level. Load takes the downloaded records if there are
 * some, else has GetNewSavesContainers run the level events through one parser, then sorts them
 * and keys them by level. Save writes records out as one JSON file for each.
 */
#include "data/story/SavesManager.h"

#include "data/story/EventToSaveParser.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

std::vector<SavesContainer> SavesManager::GetNewSavesContainers(const ObjectsData& objects,
                                                                const std::vector<LevelContainer>& levels) {
    SavedLevelData start;
    // The beginning holds what is unlocked or already has a level, except the Kitchen.
    for (const ObjectData& object : objects.data)
        if ((object.Unlocked || object.Level > 0) && object.Name != BuildingType::Kitchen)
            start.SetBuilding(object.Name, object.Level);
    std::vector<SavesContainer> saves{{0, start}};

    EventToSaveParser parser(objects);
    std::shared_ptr<BuildingProgressSave> inProgress; // goes on from level to level
    for (const LevelContainer& level : levels) {
        SavedLevelData changes;
        // Work begun at an earlier level is still the same shared object here, so an end set now
        // also shows in the records made before.
        changes.BuildingInProgress = inProgress;
        bool hasChanged = false;
        for (const auto& container : level._levelEventsContainers)
            Guarded(Format("An event of level {0}", level.Level), [&] {
                // With |= the parser runs for each event; a short-circuiting || would skip those
                // after the first change.
                hasChanged |= parser.Parse(level.Level, container._levelEvent.ToData(), changes);
            });
        // Must come before the move below, which empties the pointer in changes.
        inProgress = changes.BuildingInProgress;
        if (hasChanged) saves.push_back({level.Level, std::move(changes)});
    }
    return saves;
}

SavedLevelsConfig SavesManager::Load(const DataLoader& loader, const ObjectsData& objects,
                                     const std::vector<LevelContainer>& levels) {
    auto saves = loader.LoadDownloadedFolder<SavesContainer>("config/serialized_saves");
    if (saves.empty()) {
        Log().Info("Load default saves data");
        saves = GetNewSavesContainers(objects, levels);
    }
    // Sorted as numbers, since as text "10" would come before "2". Of two records for one level,
    // the one loaded later wins below.
    std::ranges::stable_sort(saves, {}, &SavesContainer::Level);
    SavedLevelsConfig table;
    for (SavesContainer& save : saves) {
        std::erase(save.SavedLevelData.Lockers, nullptr); // a file may hold "null" among them
        table[std::to_string(save.Level)] = std::move(save.SavedLevelData);
    }
    return table;
}

void SavesManager::Save(const std::vector<SavesContainer>& saves, const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    // Old level files go first, so levels without a record now leave none behind; files with other
    // names stay.
    for (const auto& old : std::filesystem::directory_iterator(folder))
        if (old.path().stem().string().starts_with("level_") && old.path().extension() == ".json")
            std::filesystem::remove(old);
    for (const SavesContainer& save : saves)
        JsonHelper::WriteJson(save, folder / (DataHelper::GetLevelFormat(save.Level) + ".json"));
}

} // namespace Tallow
