#pragma once
#include "platform/motion/Curve.h"

/// Parts of a curve that rises from (0, 0) to (1, 1).
namespace Tallow::CurveExtention {

/// A part of a curve, stretched to 0..1 in time and value, and the share of the whole time that it takes.
struct PartCurve {
    Curve Shape;
    float Time = 0;
};

/// The time at which the curve reaches a value.
float CurveValueToTime(const Curve& curve, float value);
/// The part between two values. Parts that follow each other play as the whole curve does.
PartCurve GetPartCurve(const Curve& curve, float from, float to);

} // namespace Tallow::CurveExtention
