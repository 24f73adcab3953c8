#pragma once
#include "data/BuildingType.h"
#include "data/progress/LevelProvider.h"
#include "data/state/UserDataContainer.h"

namespace Tallow {

/// What a building's helpers still have before them: its levels after the one at which the player stands.
class BuildingLevels : public IDependent {
public:
    /// None, once its last level has been reached.
    std::optional<int> Next(BuildingType building) const;
    /// The very next level is the building's too: hours that are bought now go on serving.
    bool GoOn(BuildingType building) const;

private:
    int Current() const { return UserData->playerData.GetLevel(); }

    Dependency<UserDataContainer> UserData{this};
    Dependency<ILevelProvider> Levels{this};
};

} // namespace Tallow
