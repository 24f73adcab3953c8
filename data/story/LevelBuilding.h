#pragma once
#include "data/economy/PaymentContentService.h"

namespace Tallow {

/// The building that the player's level belongs to, as its events tell.
class LevelBuilding : public ICurrentBuilding, public IDependent {
public:
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    /// None for a level without events.
    BuildingType GetBuildingType() const override;
};

} // namespace Tallow
