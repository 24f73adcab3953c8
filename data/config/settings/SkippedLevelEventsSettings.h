#pragma once
#include "data/story/LevelEventData.h"

namespace Tallow {

/// The events that testers can switch off.
struct SkippedLevelEventsSettings {
    std::vector<LevelEventType> DefaultLevelEventsGroup, CustomLevelEventsGroup;
};
BOOST_DESCRIBE_STRUCT(SkippedLevelEventsSettings, (), (DefaultLevelEventsGroup, CustomLevelEventsGroup))

} // namespace Tallow
