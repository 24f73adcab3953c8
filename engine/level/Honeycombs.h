#pragma once
#include "engine/level/LevelMetadata.h"

namespace Tallow::QuillEngine {

/// The cells of one comb, row by row.
using HoneyGroup = std::vector<Index2D>;

/// Columns and rows of the combs that have a picture. No other can be collected on the screen.
inline constexpr Index2D HoneycombSizes[] = {{1, 2}, {2, 1}, {2, 2}, {2, 3}, {3, 2},
                                             {2, 4}, {4, 2}, {3, 3}, {4, 4}};

/// Whether the honey at a place is marked as one of these parts of a comb.
bool IsHoneyPart(const LevelMetadata& level, Index2D index, std::initializer_list<HoneyTypes> parts);
/// All combs that a level may begin with.
std::vector<HoneyGroup> GetHoneyGroups(const LevelMetadata& level);

struct HoneyArea {
    Index2D Corner, Size; // the upper left one
};
HoneyArea GetHoneyArea(const HoneyGroup& comb);

} // namespace Tallow::QuillEngine
