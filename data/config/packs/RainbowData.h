#pragma once
#include "engine/model/Enumerations.h"
#include "platform/core/Json.h"

namespace Tallow {

/// On some levels the rainbow meter fills faster.
struct AutoRainbowData {
    int FromLevel = 0, ToLevel = 0; // both included
    float Bonus = 0;
};
BOOST_DESCRIBE_STRUCT(AutoRainbowData, (), (FromLevel, ToLevel, Bonus))

/// The rainbow meter: what each blast adds, and how much fills it.
struct RainbowData {
    OrderedMap<QuillEngine::RemoveSources, int> BonusesData;
    float Total = 0, FillingTime = 0, Bonus = 0;
    AutoRainbowData Auto;
};
BOOST_DESCRIBE_STRUCT(RainbowData, (), (BonusesData, Total, FillingTime, Bonus, Auto))

} // namespace Tallow
