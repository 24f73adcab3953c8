#pragma once
#include "platform/motion/Curve.h"

namespace Tallow {

/// The flight of coins to their counter.
struct CoinAnimationSettings {
    float Duration = 0, Delay = 0;
    Curve XMoveCurve, YMoveCurve;
    Ease Easing = Ease::Linear;
};
BOOST_DESCRIBE_STRUCT(CoinAnimationSettings, (), (Duration, Delay, XMoveCurve, YMoveCurve, Easing))

} // namespace Tallow
