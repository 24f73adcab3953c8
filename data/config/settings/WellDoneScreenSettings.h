#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// The waits of the screen after a won level.
struct WellDoneScreenSettings {
    int HideRewardUiAnimationLength = 0; // milliseconds
};
BOOST_DESCRIBE_STRUCT(WellDoneScreenSettings, (), (HideRewardUiAnimationLength))

} // namespace Tallow
