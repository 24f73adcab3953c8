/*
 * Answers which worker or amulet a level brings by looking up the level's first event of that
 * kind. Both containers share these lookups and differ only in the level they pass: the current
 * one or the one before.
 */
#include "data/town/UnlockedHelpers.h"

#include "data/story/FirstLevelEvent.h"

namespace Tallow {

static std::optional<WorkerInfo> WorkerOfLevel(int level) {
    const auto event = FirstLevelEvent<AddWorkerLevelEventData>(level, LevelEventType::AddWorker);
    return event ? std::optional(WorkerInfo{event->ForBuilding, event->WorkerType}) : std::nullopt;
}

static std::optional<BuildingType> AmuletOfLevel(int level) {
    const auto event = FirstLevelEvent<OpenAmuletLevelEventData>(level, LevelEventType::OpenAmulet);
    return event ? std::optional(event->BuildingType) : std::nullopt;
}

bool UnlockedWorkersContainer::UnlockedOnThisLevel(const WorkerInfo& worker) const {
    const auto unlocked = WorkerOfLevel(LevelInfo->Info().Level);
    // The worker's type is left out of the comparison.
    return unlocked && unlocked->ForBuilding == worker.ForBuilding;
}

std::optional<WorkerInfo> UnlockedWorkersContainer::GetFirstUnlockedOnPrevLevel() const {
    return WorkerOfLevel(LevelInfo->Info().Level - 1);
}

bool UnlockedAmuletsContainer::UnlockedOnThisLevel(BuildingType building) const {
    // An empty optional equals no building, so a level without an amulet gives false.
    return AmuletOfLevel(LevelInfo->Info().Level) == building;
}

std::optional<BuildingType> UnlockedAmuletsContainer::GetFirstUnlockedOnPrevLevel() const {
    // At level 5 this asks for the events of level 4.
    return AmuletOfLevel(LevelInfo->Info().Level - 1);
}

} // namespace Tallow
