#pragma once
#include "platform/core/Json.h"

namespace Tallow {

struct HelpItemData {
    int TopicId = 0;
    std::string TopicNameKey;
};
BOOST_DESCRIBE_STRUCT(HelpItemData, (), (TopicId, TopicNameKey))

/// What the player can write to us about.
struct HelpSystemConfig {
    std::vector<HelpItemData> Topics;
};
BOOST_DESCRIBE_STRUCT(HelpSystemConfig, (), (Topics))

} // namespace Tallow
