#pragma once
#include "data/BuildingType.h"
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// Knows from which level on the bonus of a building may be used.
class UnlockedBonusesProvider : public IDependent {
public:
    /// On that very level it also hands out the first few.
    bool IsLocked(BuildingType building);

private:
    void SetDefaultBonuses(BuildingType building);

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
};

} // namespace Tallow
