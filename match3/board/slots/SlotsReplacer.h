#pragma once
#include "data/config/packs/BuildingViewData.h"

namespace Tallow::SlotsReplacer {

/// Gives the chips the sprites of the harvests that a building has reached at that level.
inline void Apply(BuildingViewData& data, int level) {
    for (const auto& [threshold, harvest] : data.Replacers)
        if (threshold <= level && data.Views.contains(harvest.From)) data.Views[harvest.From] = harvest.To;
}

} // namespace Tallow::SlotsReplacer
