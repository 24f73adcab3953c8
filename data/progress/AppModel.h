#pragma once
#include "data/BuildingType.h"

#include <cstdint>
#include <optional>

namespace Tallow {

/// The level that is played, and its building. Valid before the level's scene loads.
struct AppModel {
    static inline int Level = 1;
    static inline BuildingType ObjectsType = BuildingType::None;
    /// With one, the same moves make the same game.
    static inline std::optional<std::uint64_t> Seed;

    static void Init(int level, BuildingType building) {
        Level = level;
        ObjectsType = building;
    }
};

} // namespace Tallow
