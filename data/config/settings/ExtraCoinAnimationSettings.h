#pragma once
#include "platform/core/Vectors.h"
#include "platform/motion/Curve.h"

namespace Tallow {

/// The flight of coins that change their size on the way.
struct ExtraCoinAnimationSettings {
    float Duration = 0, Delay = 0;
    Curve XMoveCurve, YMoveCurve, ScaleCurve;
    SerializedVector3 InitialScale{1, 1, 1}; // that of the coin it starts from, set before each flight
    Ease Easing = Ease::Linear;
};
BOOST_DESCRIBE_STRUCT(ExtraCoinAnimationSettings, (),
                      (Duration, Delay, XMoveCurve, YMoveCurve, ScaleCurve, InitialScale, Easing))

} // namespace Tallow
