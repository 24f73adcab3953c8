#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// How many seconds a worker stays, by his key.
struct WorkerTimesData {
    OrderedMap<std::string, int> Times, FreeTimes; // hired, and the first time, which is free
};
BOOST_DESCRIBE_STRUCT(WorkerTimesData, (), (Times, FreeTimes))

} // namespace Tallow
