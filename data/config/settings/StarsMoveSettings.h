#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// How the stars of a rating light up.
struct StarsMoveSettings {
    float IdleGlowAnimationDuration = 0, StarShowAnimationDuration = 0, DelayBeforeWindowHide = 0;
    std::string StarShowAnimation, TurnOffState, IdleGlowAnimation; // states of the stars' animator
};
BOOST_DESCRIBE_STRUCT(StarsMoveSettings, (),
                      (IdleGlowAnimationDuration, StarShowAnimationDuration, DelayBeforeWindowHide,
                       StarShowAnimation, TurnOffState, IdleGlowAnimation))

} // namespace Tallow
