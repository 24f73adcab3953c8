#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// By home level: the day on which it ends. Ascending.
struct HomeData {
    std::vector<int> data;
};
BOOST_DESCRIBE_STRUCT(HomeData, (), (data))

} // namespace Tallow
