/*
 * Holds the timings, curves and easing shared by two bonus flights, each with a type of its own so
 * that they can be configured apart.
 */
#pragma once
#include "platform/motion/Curve.h"

namespace Tallow {

/// The flight of a bonus to its place.
struct BaseBonusMoveSetting {
    float Duration = 0, DelaySecondMoveItem = 0, DelayBeforeDestroy = 0, DelayBeforeShowGetButton = 0;
    Curve XMoveCurve, YMoveCurve, XScaleCurve, YScaleCurve;
    Ease Easing = Ease::Linear;
};
BOOST_DESCRIBE_STRUCT(BaseBonusMoveSetting, (),
                      (Duration, DelaySecondMoveItem, DelayBeforeDestroy, DelayBeforeShowGetButton,
                       XMoveCurve, YMoveCurve, XScaleCurve, YScaleCurve, Easing))

struct BonusMoveSetting : BaseBonusMoveSetting {};
// Naming the base here is what lets reflection reach the inherited fields, as the type adds none.
BOOST_DESCRIBE_STRUCT(BonusMoveSetting, (BaseBonusMoveSetting), ())
struct DailyBonusMoveSetting : BaseBonusMoveSetting {};
BOOST_DESCRIBE_STRUCT(DailyBonusMoveSetting, (BaseBonusMoveSetting), ())

} // namespace Tallow
