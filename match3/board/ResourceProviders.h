#pragma once
#include "data/config/packs/ReplacerData.h"

/// Which template shows a chip or a cell: the building or the level may have one of its own.
namespace Tallow {

/// The names of the templates.
namespace Match3ReplacerResourceProvider {
std::string GetSlotPath(SlotType type, BuildingType building);
std::string GetCellPath(CellType type, BuildingType building);
} // namespace Match3ReplacerResourceProvider

namespace SlotResourceProvider {
/// "Match3/Slots/Cross/Bomb"
std::string GetPath(SlotType type);
} // namespace SlotResourceProvider

namespace CellResourceProvider {
/// "Match3/Cells/Stone"
std::string GetPath(CellType type);
} // namespace CellResourceProvider

} // namespace Tallow
