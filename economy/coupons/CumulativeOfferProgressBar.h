/*
 * Adds the count of coupons as text to the ticking bar it derives from.
 */
#pragma once
#include "economy/filling/TickingProgressBar.h"

namespace Tallow {

/// Counts coupons: "3/5", and also "6/5".
class CumulativeOfferProgressBar : public TickingProgressBar {
public:
    using TickingProgressBar::SetValue;
    // The last value is not used here; its default lets callers give just two.
    void SetValue(int current, int full, int = 0) override;
    void SetAnimateValue(int old, int current, int full, bool withSound);

private:
    void SetCount(int current, int full) { _countText->SetValue(Format("{0}/{1}", current, full)); }

    Field<Handle<Text>> _countText{this, "CountText"};
};

} // namespace Tallow
