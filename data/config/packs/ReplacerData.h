#pragma once
#include "data/BoardTypes.h"
#include "data/BuildingType.h"
#include "platform/core/Json.h"

namespace Tallow {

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

} // namespace Tallow
