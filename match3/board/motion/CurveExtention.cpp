/*
 * Finds by bisection the time at which a rising curve reaches a value, and uses it to cut out the
 * stretch between two values, rescaled to run from 0 to 1.
 */
#include "match3/board/motion/CurveExtention.h"

namespace Tallow::CurveExtention {

float CurveValueToTime(const Curve& curve, float value) {
    constexpr int Halvings = 16; // with few, a fall would change its speed in jerks
    if (value <= 0) return 0;
    if (value >= 1) return 1;
    float from = 0, to = 1;
    for (int i = 0; i < Halvings; ++i) {
        float middle = (from + to) / 2;
        (curve(middle) < value ? from : to) = middle;
    }
    return (from + to) / 2;
}

PartCurve GetPartCurve(const Curve& curve, float from, float to) {
    constexpr int Samples = 8;
    float start = CurveValueToTime(curve, from), end = CurveValueToTime(curve, to);
    std::vector<CurveKey> keys;
    for (int i = 0; i <= Samples; ++i) {
        float time = float(i) / Samples;
        // Needs from below to, since the rise between them is the divisor. The first key gets 0,
        // the last 1.
        float value = (curve(start + (end - start) * time) - curve(start)) / (curve(end) - curve(start));
        keys.push_back({.time = time, .value = value, .ease = Ease::Linear});
    }
    return {std::move(keys), end - start};
}

} // namespace Tallow::CurveExtention
