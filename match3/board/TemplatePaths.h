#pragma once
#include "data/config/packs/ReplacerData.h"

namespace Tallow {

/// Which template shows a chip or a cell: the building or the level may have one of its own.
class ResourcePaths {
public:
    /// "Match3/Slots/Cross/Bomb"
    static std::string PathOf(SlotType type);
    /// "Match3/Cells/Stone"
    static std::string PathOf(CellType type);
    /// The last part of these, at any building.
    static std::string NameOf(SlotType type, BuildingType building);
    static std::string NameOf(CellType type, BuildingType building);
};

} // namespace Tallow
