#pragma once
#include "data/BuildingType.h"
#include "engine/model/Enumerations.h"
#include "platform/core/Json.h"

/// How the board of a level looks, one record a pack.
namespace Tallow {

using QuillEngine::CellType;
using QuillEngine::SlotColor;
using QuillEngine::SlotType;

/// A better harvest: from some level of the building on, one colour has another sprite.
struct PerlacerData {
    SlotColor From = SlotColor::Red;
    std::string To;
};
BOOST_DESCRIBE_STRUCT(PerlacerData, (), (From, To))

/// The sprites of a building's chips, by colour and by the building's level. Kept by building.
struct BuildingViewData {
    OrderedMap<SlotColor, std::string> Views;
    OrderedMap<int, PerlacerData> Replacers;
};
BOOST_DESCRIBE_STRUCT(BuildingViewData, (), (Views, Replacers))

/// Templates that stand in for others at a building, by its name, or on a level. The building comes first.
template <class Type>
struct ReplacerData {
    OrderedMap<std::string, OrderedMap<Type, std::string>> Buildings;
    OrderedMap<int, OrderedMap<Type, std::string>> Levels;
    BOOST_DESCRIBE_CLASS(ReplacerData, (), (Buildings, Levels), (), ())
};

/// The template of each cell type.
struct CellViewReplacerData {
    OrderedMap<CellType, std::string> Default;
    ReplacerData<CellType> Replacers;
};
BOOST_DESCRIBE_STRUCT(CellViewReplacerData, (), (Default, Replacers))

/// By level: the colours of its first chips, in the order in which they are made.
using ColorPolicyConfig = OrderedMap<int, std::vector<SlotColor>>;

} // namespace Tallow
