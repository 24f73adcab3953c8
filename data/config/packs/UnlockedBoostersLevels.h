#pragma once
#include "data/economy/PackageContent.h"
#include "engine/model/Index2D.h"

namespace Tallow {

/// The first level with a booster package, and the cells on which its chips stand then.
struct UnlockedBoostersPosition {
    int Level = 0;
    std::vector<QuillEngine::Index2D> Indexes;
};
BOOST_DESCRIBE_STRUCT(UnlockedBoostersPosition, (), (Level, Indexes))

/// From which level on each booster package can be used.
struct UnlockedBoostersLevels {
    OrderedMap<PackageType, UnlockedBoostersPosition> Container;

    bool IsLocked(PackageType type, int level) const { return level < Container.at(type).Level; }
};
BOOST_DESCRIBE_STRUCT(UnlockedBoostersLevels, (), (Container))

} // namespace Tallow
