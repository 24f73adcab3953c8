#pragma once
#include "platform/core/Json.h"

namespace Tallow {

struct AmuletPriceData {
    int IternalPrice = 0;
};
BOOST_DESCRIBE_STRUCT(AmuletPriceData, (), (IternalPrice))

/// Gold for each amulet, by its building's name.
using AmuletPricesConfig = OrderedMap<std::string, AmuletPriceData>;

} // namespace Tallow
