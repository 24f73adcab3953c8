#pragma once
#include "platform/motion/Curve.h"

namespace Tallow {

/// The flight of a present box.
struct BoxAnimationSettings {
    float Duration = 0;
    Curve XMoveCurve, YMoveCurve, XScaleCurve, YScaleCurve;
};
BOOST_DESCRIBE_STRUCT(BoxAnimationSettings, (), (Duration, XMoveCurve, YMoveCurve, XScaleCurve, YScaleCurve))

} // namespace Tallow
