#pragma once
#include "data/BoardTypes.h"
#include "platform/core/Json.h"
#include "platform/graphics/Sprite.h"

/// What the timed events are played for.
namespace Tallow::EventPictures {

/// Medals go by the tries that were lost before the win: gold, silver, bronze, and this one for all later.
inline constexpr int CommonMedal = 3;

inline auto Medal(int attempt) {
    constexpr const char* Names[] = {"medal_gold", "medal_silver", "medal_bronze", "medal_common"};
    return FindSprite(Names[std::clamp(attempt, 0, CommonMedal)]);
}

/// Of a special chip.
inline auto Chip(SlotType type) { return FindSprite(EnumName(type)); }

} // namespace Tallow::EventPictures
