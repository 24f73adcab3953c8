#pragma once
#include "data/config/packs/BuildingViewData.h"
#include "platform/core/Text.h"

namespace Tallow::SlotsReplacer {

/// Gives the chips the sprites of the harvests that a building has reached at that level.
inline void Apply(BuildingViewData& data, int level) {
    for (const auto& [threshold, harvest] : data.Replacers)
        for (auto& [color, sprite] : data.Views)
            if (threshold <= level && ToLower(EnumName(color)) == ToLower(harvest.From)) sprite = harvest.To;
}

} // namespace Tallow::SlotsReplacer
