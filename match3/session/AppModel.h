#pragma once
#include "data/BuildingType.h"

namespace Tallow {

/// The level that is played, and its building. Valid before the level's scene loads.
struct AppModel {
    static inline int Level = 1;
    static inline BuildingType ObjectsType = BuildingType::None;

    static void Init(int level, BuildingType building) {
        Level = level;
        ObjectsType = building;
    }
};

} // namespace Tallow
