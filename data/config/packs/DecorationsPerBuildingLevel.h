#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// How many decorations each level of the home has room for.
struct DecorationsPerBuildingLevel {
    std::vector<int> Count;
};
BOOST_DESCRIBE_STRUCT(DecorationsPerBuildingLevel, (), (Count))

} // namespace Tallow
