#pragma once
#include "platform/motion/Curve.h"

namespace Tallow {

/// The flight of an offer's icon.
struct MoveOfferIconSetting {
    float Duration = 0;
    Curve XMoveCurve, YMoveCurve;
    Ease Easing = Ease::Linear;
};
BOOST_DESCRIBE_STRUCT(MoveOfferIconSetting, (), (Duration, XMoveCurve, YMoveCurve, Easing))

} // namespace Tallow
