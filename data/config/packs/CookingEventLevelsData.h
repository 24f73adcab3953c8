#pragma once
#include "platform/core/Json.h"

namespace Tallow {

struct LevelsRange {
    int First = 0, Last = 0;
};
BOOST_DESCRIBE_STRUCT(LevelsRange, (), (First, Last))

/// The levels of the cooking event: the level type's name by level, and the ranges that name their folders.
struct CookingEventLevelsData {
    OrderedMap<std::string, std::string> Difficulty;
    std::vector<LevelsRange> Range;
};
BOOST_DESCRIBE_STRUCT(CookingEventLevelsData, (), (Difficulty, Range))

} // namespace Tallow
