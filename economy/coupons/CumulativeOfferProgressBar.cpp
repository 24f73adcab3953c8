/*
 * Turns coupon counts into the fill of the bar and its text, at once or step by step.
 */
#include "economy/coupons/CumulativeOfferProgressBar.h"

namespace Tallow {

REGISTER_COMPONENT(CumulativeOfferProgressBar);

void CumulativeOfferProgressBar::SetValue(int current, int full, int) {
    StopFilling();
    SetCount(current, full);
    SetFiller(float(current) / float(full));
}

void CumulativeOfferProgressBar::SetAnimateValue(int old, int current, int full, bool withSound) {
    constexpr float Rounding = 0.01f; // lest the last coupon be lost to it
    // With 6 coupons of 5 the bar ends at 6/6, full, while the text reads 6/5.
    const float coupons = float(std::max(full, current));
    Fill(float(old) / coupons, float(current) / coupons, withSound,
         [=, this](float fill) { SetCount(int(fill * coupons + Rounding), full); });
}

} // namespace Tallow
