#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// How a progress bar fills, and its number counts along.
struct AchievementProgressBarSettings {
    float Duration = 0;
    float TextInterval = 0; // in hundredths of the bar
};
BOOST_DESCRIBE_STRUCT(AchievementProgressBarSettings, (), (Duration, TextInterval))

} // namespace Tallow
