/*
 * Raises the payment tier from purchases, zeroes the session's counters and carries the payment
 * figures through a reset.
 */
#include "data/state/sections/AnalyticsData.h"

#include "data/economy/PaymentConfig.h"

namespace Tallow {

void AnalyticsData::UpdatePaymentTir(const Package& package) {
    constexpr float HighPrice = 29.9f, LowPrice = 2;
    constexpr int NeverCounted[] = {7, 8, 21}; // packages that nobody is judged by
    if (_paymentTir == 2) return;
    if (package.Price > HighPrice) return Store(_paymentTir, 2);
    if (_paymentTir == 1) return;
    // Counted before the exclusion below, so a cheap package 7 adds to the count but can't lift
    // the tier to 1 itself.
    if (package.Price < LowPrice) Store(_minPurchaseCount, _minPurchaseCount + 1);
    if (std::count(std::begin(NeverCounted), std::end(NeverCounted), package.Id)) return;
    if (_minPurchaseCount > 2 || package.Price > LowPrice) Store(_paymentTir, 1);
}

void AnalyticsData::UpdateData() {
    // Writing through pointers passes by the setters, so `Invalidate` is called once for all of
    // them afterwards.
    for (int* counter :
         {&_getBonusCounter, &_sessionGamesCount, &_currencyGetGame, &_currencyOtherGet, &_currencyPurchased,
          &_currencySpendExtraMoves, &_currencySpentBoosters, &_currencySpentOthers})
        *counter = 0;
    Invalidate();
}

void AnalyticsData::Clear(bool) {
    int tir = _paymentTir, cheapPurchases = _minPurchaseCount;
    float maxPrice = _maxPurchasedPrice;
    Reset();
    _paymentTir = tir;
    _minPurchaseCount = cheapPurchases;
    _maxPurchasedPrice = maxPrice;
    Invalidate();
}

} // namespace Tallow
