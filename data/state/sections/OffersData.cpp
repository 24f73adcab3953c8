/*
 * Moves offers through maps of ready, running and bought ones, each keyed by offer id, and keeps
 * the sum spent as whole hundredths.
 */
#include "data/state/sections/OffersData.h"

#include "framework/core/ServerTime.h"
#include "platform/core/QLog/LogManager.h"

#include <cmath>

namespace Tallow {

void OffersData::SetPurchasesSum(float sum) {
    // A double, so that the bound is applied before the sum becomes an int: 30,000,000 would be
    // 3,000,000,000 hundredths and is cut to 2,147,483,647.
    constexpr double Most = std::numeric_limits<int>::max();
    // Rounded: cut off, 4.99 would be stored as 498 hundredths.
    Store(newPurchaseSum, std::min(std::round(double(sum) * 100), Most));
}

void OffersData::KeepInReach() { Limit(showStartBundleWindowTime, ServerTime::ToUnixTimeSeconds()); }

void OffersData::FinishOffer(int offerId) {
    if (offers.erase(offerId)) return Invalidate();
    Log().Warn(Format("not found offer {0} in user data", offerId));
}

void OffersData::AddReadyOffer(int offerId, OfferTriggerType trigger) {
    if (readyToStartOffers.TryAdd(offerId, trigger)) Invalidate();
}

void OffersData::StartReadyOffer(int offerId) {
    if (!readyToStartOffers.erase(offerId))
        throw NotFoundError(Format("Can't start ready offer? becouse {0} not found in save.", offerId));
}

void OffersData::PurchaseOffer(int offerId) {
    if (purchased.TryAdd(offerId, offerId)) Invalidate();
}

bool OffersData::IsOfferWindowOpened(int offerId) const {
    // An offer without an entry counts as closed, like one whose entry is 0.
    const int* isOpen = openOfferWindows.TryGet(offerId);
    return isOpen && *isOpen == 1;
}

} // namespace Tallow
