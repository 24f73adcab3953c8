#pragma once

#include "data/BuildingType.h"
#include "data/config/settings/LevelRewardSettings.h"
#include "data/story/BuildingSavesDataGetter.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// What winning a level does for the town.
struct LevelReward {
    /// Work on a building or an area is always of the step's kind. `None` where settings and story disagree.
    SpecialContainerType Type = SpecialContainerType::None;
    /// What is worked on, or decorated.
    BuildingType Building = BuildingType::None;
    /// Of the work: this step, from 1, and how many there are.
    int Step = 0, Steps = 0;
    /// What the building is then.
    int Stage = 0;
    int DecorationIndex = 0;
};

/// Reads a level's reward from the story: a step of the work under way, else the decoration that the next
/// level brings, else coins.
class LevelRewardGetter : public IDependent {
public:
    LevelReward Get(int level) const;

private:
    Dependency<BuildingSavesDataGetter> Saves{this};
    Dependency<LevelRewardSettings> Settings{this};
};

} // namespace Tallow
