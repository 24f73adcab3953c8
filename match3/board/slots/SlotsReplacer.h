#pragma once
#include "data/config/packs/BuildingViewData.h"
#include "match3/board/BoardGeometry.h"

namespace Tallow::SlotsReplacer {

/// Gives the chips the sprites of the harvests that a building has reached at that level.
inline void Apply(BuildingViewData& data, int level) {
    for (const auto& [threshold, harvest] : data.Replacers)
        for (auto& [color, sprite] : data.Views)
            if (threshold <= level && GameUtils::ParseEnum<SlotColor>(harvest.From) == color)
                sprite = harvest.To;
}

} // namespace Tallow::SlotsReplacer
