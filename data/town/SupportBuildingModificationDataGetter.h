#pragma once
#include "data/config/packs/SupportBuildingsModificatorsConfig.h"
#include "data/town/BuildingsContainer.h"
#include "data/town/WorkersContainer.h"

namespace Tallow {

/// What the worker of each support building does to the coins of a level.
struct SupportBuildingsModificatorsContainer {
    /// A `NotFoundError` for a building or a level without an entry.
    static AwardsModificatorData GetAwardsModificatorData(BuildingType support, int level);
};

/// Tells how the coins of a building's levels are bettered just now: not at all, unless its support worker is
/// at work.
class SupportBuildingModificationDataGetter : public IDependent {
public:
    AwardsModificatorData Get(BuildingType building) const;

private:
    Dependency<WorkersContainer> Workers{this};
    Dependency<BuildingsContainer> Buildings{this};
};

} // namespace Tallow
