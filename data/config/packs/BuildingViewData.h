#pragma once
#include "data/BoardTypes.h"
#include "data/BuildingType.h"
#include "platform/core/Json.h"

namespace Tallow {

/// A better harvest: from some level of the building on, one colour has another sprite.
struct PerlacerData {
    std::string From; // the colour's name, in capitals or not
    std::string To;
};
BOOST_DESCRIBE_STRUCT(PerlacerData, (), (From, To))

/// The sprites of a building's chips, by colour and by the building's level. Kept by building.
struct BuildingViewData {
    OrderedMap<SlotColor, std::string> Views;
    OrderedMap<int, PerlacerData> Replacers;
};
BOOST_DESCRIBE_STRUCT(BuildingViewData, (), (Views, Replacers))

} // namespace Tallow
