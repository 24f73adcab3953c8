#pragma once
#include "platform/core/Json.h"

namespace Tallow {

struct ForbiddenEventConfig {
    std::string Name;
};
BOOST_DESCRIBE_STRUCT(ForbiddenEventConfig, (), (Name))

/// Events that are never sent, by their full names.
struct ForbiddenAnalyticsEventsConfig {
    std::vector<ForbiddenEventConfig> ForbiddenEvents;
};
BOOST_DESCRIBE_STRUCT(ForbiddenAnalyticsEventsConfig, (), (ForbiddenEvents))

} // namespace Tallow
