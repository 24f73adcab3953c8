#pragma once

#include "data/WorkerInfo.h"
#include "data/progress/CurrentLevelInfoContainer.h"

/// Which helper the story brings with the town's level, or brought with the one before. Only a level's first
/// worker and first amulet count.
namespace Tallow {

class UnlockedWorkersContainer : public IDependent {
public:
    /// Any worker of his building counts.
    bool UnlockedOnThisLevel(const WorkerInfo& worker) const;
    std::optional<WorkerInfo> GetFirstUnlockedOnPrevLevel() const;

private:
    Dependency<CurrentLevelInfoContainer> LevelInfo{this};
};

class UnlockedAmuletsContainer : public IDependent {
public:
    bool UnlockedOnThisLevel(BuildingType building) const;
    std::optional<BuildingType> GetFirstUnlockedOnPrevLevel() const;

private:
    Dependency<CurrentLevelInfoContainer> LevelInfo{this};
};

} // namespace Tallow
