#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// What Hazel can do beside a board or a window.
enum class AnimationType {
    None,
    FixedPreStart,
    Start,
    FixedPreLook,
    Look,
    Like,
    Lose,
    FixedSituatioational1,
    FixedSituatioational2,
    Situational1,
    Situational2,
    LikeIdle,
    Idle,
    SecondIdle
};
BOOST_DESCRIBE_ENUM(AnimationType, None, FixedPreStart, Start, FixedPreLook, Look, Like, Lose,
                    FixedSituatioational1, FixedSituatioational2, Situational1, Situational2, LikeIdle, Idle,
                    SecondIdle)

/// Asks Hazel of a level or of the kitchen to come or to go.
struct ShowMatch3CharacterEvent {
    bool Value = false;
    AnimationType WithAnimation = AnimationType::None;
};

} // namespace Tallow
