#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// How a short notice in a level comes and goes. Its template says so itself.
struct GameNotificationWindowSettings {
    std::string AnimationShowVewName, AnimationCloseViewName;
    float DelayBeforeShowStars = 0, DelayBeforeCloseView = 0; // seconds
};
BOOST_DESCRIBE_STRUCT(GameNotificationWindowSettings, (),
                      (AnimationShowVewName, AnimationCloseViewName, DelayBeforeShowStars,
                       DelayBeforeCloseView))

} // namespace Tallow
