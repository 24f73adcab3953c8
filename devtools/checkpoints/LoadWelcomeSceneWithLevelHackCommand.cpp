#include "devtools/checkpoints/LoadWelcomeSceneWithLevelHackCommand.h"

#include "data/config/DataHolder.h"
#include "data/resources/DecorSkinsContainer.h"
#include "data/story/DataFields.h"
#include "data/story/SavedLevelData.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {

Task<> LoadWelcomeSceneWithLevelHackCommand::ExecuteAsync(std::shared_ptr<ISceneIniter> initer) {
    DIContainerShell::BuildUp(*this);
    UpdateUserData();
    return LoadWelcomeSceneCommand::ExecuteAsync(std::move(initer));
}

void LoadWelcomeSceneWithLevelHackCommand::UpdateUserData() {
    std::vector<Change> changes;
    for (const auto& [level, events] : *DataHolder::Instance().TryGetData<LevelEventsConfig>()) {
        const bool isCurrent = ParseInt(level) == UserData->playerData.GetLevel();
        for (const LevelEventData& event : events) changes.push_back(ReadEvent(event, isCurrent));
        if (isCurrent) break;
    }
    for (const Change& change : changes) change();
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

auto LoadWelcomeSceneWithLevelHackCommand::ReadEvent(const LevelEventData& event, bool isOfCurrentLevel)
    -> Change {
    using enum LevelEventType;
    const DataFields fields(event.Data);
    if (event.Type == Decoration)
        return [this, key = DecorationData{fields.Enum<BuildingType>(0), fields.Int(1)}.GetKey()] {
            DecorationSkinsData& owned = UserData->decorationSkinsData;
            if (DecorSkinsContainer::Instance()->GetDecorSkinsByKey(key) && !owned.HasDecoration(key))
                owned.AddSkin(key, 0);
        };
    if (event.Type == AddWorker)
        return ReadWorker({fields.Enum<BuildingType>(0), fields.Enum<WorkerType>(1)}, isOfCurrentLevel);
    if (event.Type == OpenAmulet && fields.Enum<BuildingType>(0) == BuildingType::Gardenbed)
        return [this] { FreeAmulets->Data.push_back(BuildingType::Gardenbed); };
    return [] {};
}

auto LoadWelcomeSceneWithLevelHackCommand::ReadWorker(const WorkerInfo& worker, bool isOfCurrentLevel)
    -> Change {
    if (worker.WorkerType == WorkerType::Support)
        return [this, worker] {
            // The town that is left needn't see him at work.
            if (worker.ForBuilding == BuildingType::Gardenbed) Workers->ActivateWorkerEternally(worker, true);
            UserData->generalData.SetOpenedSupportWorker(-1);
        };
    if (isOfCurrentLevel) return [] {}; // he will introduce himself
    return [this, id = worker.GetId()] {
        WorkersData& workers = UserData->workersData;
        workers.AddWorkerUsed(id);
        workers.ShowStartWindowTutorial(id);
        workers.ShowOpenWorkerWindowTutorial(id);
    };
}

} // namespace Tallow
