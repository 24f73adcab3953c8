#pragma once
#include "platform/core/Json.h"

namespace Tallow {

enum class AwardsModificatorType { Empty = 0, Summ = 1, Multiply = 2 };
BOOST_DESCRIBE_ENUM(AwardsModificatorType, Empty, Summ, Multiply)

/// How a hired worker of a support building betters the coins of a level; `Data` is the number.
struct AwardsModificatorData {
    AwardsModificatorType Type = AwardsModificatorType::Empty;
    std::string Data;
};
BOOST_DESCRIBE_STRUCT(AwardsModificatorData, (), (Type, Data))

/// By the support building's name, at the place of its level.
using SupportBuildingsModificatorsConfig = OrderedMap<std::string, std::vector<AwardsModificatorData>>;

} // namespace Tallow
