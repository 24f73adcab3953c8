/*
 * Finds the honeycombs of a level from the marks on its honey cells. A scan row by row meets each
 * comb at its upper left cell, from which first the width and then the height are grown.
 * `GetHoneyArea` turns the cells found back into a corner and a size.
 */
#include "engine/level/Honeycombs.h"

#include <algorithm>

namespace Tallow::QuillEngine {

static bool HasHoneyAt(const LevelMetadata& level, Index2D index) {
    // `Contains` comes first, since the neighbours asked for may lie off the board.
    return level.CellsMap.Contains(index) && level.CellsMap[index].IsCellExists() &&
           level.CellsMap[index].BitIsOne(CellType::Honey);
}

bool IsHoneyPart(const LevelMetadata& level, Index2D index, std::initializer_list<HoneyTypes> parts) {
    if (!HasHoneyAt(level, index)) return false;
    auto part = level.CellsMap[index].GetAdditionalData(CellType::Honey);
    return part && std::ranges::count(parts, HoneyTypes(*part)) > 0;
}

std::vector<HoneyGroup> GetHoneyGroups(const LevelMetadata& level) {
    std::vector<HoneyGroup> groups;
    auto isTaken = [&](Index2D index) {
        return std::ranges::any_of(groups, [&](auto& group) { return std::ranges::count(group, index) > 0; });
    };
    auto isRest = [&](Index2D index) {
        return !isTaken(index) && IsHoneyPart(level, index, {HoneyTypes::Normal, HoneyTypes::BottomRight});
    };
    for (int y = 0; y < level.CellsMap.Height(); ++y)
        for (int x = 0; x < level.CellsMap.Width(); ++x) {
            if (isTaken({x, y}) || !HasHoneyAt(level, {x, y})) continue;
            int width = 1;
            while (isRest({x + width, y})) ++width;
            HoneyGroup group;
            // Below the first row only the left cell is tested. A 2 by 2 comb at {1, 1} ends at
            // {2, 2}, its BottomRight.
            for (int row = y;; ++row) {
                for (int i = 0; i < width; ++i) group.push_back({x + i, row});
                if (IsHoneyPart(level, group.back(), {HoneyTypes::BottomRight}) || !isRest({x, row + 1}))
                    break;
            }
            groups.push_back(std::move(group));
        }
    return groups;
}

HoneyArea GetHoneyArea(const HoneyGroup& comb) {
    Index2D corner = comb.at(0);
    // Six cells, two in the corner's row and three in its column, give {2, 3}.
    return {corner,
            {int(std::ranges::count(comb, corner.y, &Index2D::y)),
             int(std::ranges::count(comb, corner.x, &Index2D::x))}};
}

} // namespace Tallow::QuillEngine
