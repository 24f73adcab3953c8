#pragma once
#include "data/BuildingType.h"
#include "ui/tooltips/TooltipController.h"

/// The texts that float up from a tapped place in the town.
namespace Tallow {

struct WorldTooltip {
    static constexpr auto View = "Map/UI/WorldUI/Tooltips/WorldFloatingTextTooltip";
};

/// The line of a ruin.
struct ZeroStageTooltip {
    static constexpr auto View = WorldTooltip::View;
    glm::vec2 Position;
    Tallow::BuildingType BuildingType;

    TooltipData Result() const;
};

/// What a building is waiting for.
struct BuildingStageTooltip {
    static constexpr auto View = WorldTooltip::View;
    glm::vec2 Position;
    std::string Text;

    TooltipData Result() const { return {{Position, 0}, Text}; }
};

/// The line of a place at the edge of the town.
struct AreaTooltip {
    static constexpr auto View = WorldTooltip::View;
    glm::vec2 Position;
    int Index;

    TooltipData Result() const;
};

/// When a closed area opens; no text while the story doesn't say.
struct LockerAreaTooltip {
    static constexpr auto View = WorldTooltip::View;
    glm::vec2 Position;
    Tallow::BuildingType BuildingType;

    TooltipData Result() const;
};

} // namespace Tallow
