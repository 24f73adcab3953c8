#pragma once
#include "data/economy/AdditionalContentProvider.h"
#include "data/state/UserDataContainer.h"
#include "data/story/LevelEditorData.h"

namespace Tallow {

/// The building that the player's level belongs to, as its events tell.
class LevelBuilding : public ICurrentBuilding, public IDependent {
public:
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    BuildingType GetBuildingType() const override;
    /// Whose level it is, and how hard. Beyond the end of the story the last one holds.
    static OnLevelOpenedData OpeningOf(int level);
};

} // namespace Tallow
