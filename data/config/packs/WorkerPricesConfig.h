#pragma once
#include "platform/core/Json.h"

namespace Tallow {

struct WorkerPrice {
    int TemporalPrice = 0, IternalPrice = 0; // gold for a time, and for good
};
BOOST_DESCRIBE_STRUCT(WorkerPrice, (), (TemporalPrice, IternalPrice))

/// By the worker's key, like "Mill_Support".
using WorkerPricesConfig = OrderedMap<std::string, WorkerPrice>;

} // namespace Tallow
