/*
 * Holds the changes to the purchase sections that need more than storing one field. Most end in
 * Store or Invalidate, which marks the section for saving and tells listeners. Where several
 * fields change together, the others are assigned directly and Store comes last, so listeners are
 * told once and see them all.
 */
#include "data/state/EconomySections.h"

#include "framework/core/ServerTime.h"
#include "platform/core/QLog/LogManager.h"

#include <cmath>

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"PaymentsData">;

// Rounded, not cut, because a float product can fall just short: 434.99997 has to become 435
// hundredths.
void OffersData::SetPurchasesSum(float sum) { Store(newPurchaseSum, std::lround(sum * 100)); }

void OffersData::FinishOffer(int offerId) {
    if (offers.erase(offerId)) return Invalidate();
    QLog::LoggerOf<"OffersData">().Warn(Format("not found offer {0} in user data", offerId));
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

// A window that was closed again stays in the map with 0, so being in it isn't enough.
bool OffersData::IsOfferWindowOpened(int offerId) const {
    const int* isOpen = openOfferWindows.TryGet(offerId);
    return isOpen && *isOpen == 1;
}

void PaymentsData::AddStartedTransaction(int packageId) {
    if (startedTransactions.TryAdd(packageId, 0)) Invalidate();
}

void PaymentsData::RemovedStartedTransaction(int packageId) {
    if (startedTransactions.erase(packageId)) Invalidate();
}

// The new map is complete before it replaces the old one, so a repeated order throws and leaves
// the known payments as they were.
void PaymentsData::InsertAll(const std::vector<PaymentData>& payments) {
    OrderedMap<std::string, PaymentData> byOrder;
    for (const PaymentData& payment : payments)
        if (!byOrder.TryAdd(payment.order_id, payment))
            throw ArgumentError("Two payments of order " + payment.order_id);
    Store(_payments, byOrder);
}

int PaymentsData::CountPurchased() const {
    if (_payments) return int(_payments->size());
    Log().Error("payments == null");
    return 0;
}

void PaymentsData::Clear(bool oblivion) {
    // The payments aren't among the described fields, so the base class doesn't reset them. An
    // empty map, unlike none, makes CountPurchased return 0 without an error.
    _payments.emplace();
    UserData::Clear(oblivion);
}

// The first count wins: after 50, a call with 80 changes nothing until CollectIconCoins(true)
// frees the place.
void CashVaultData::SetCashedIconCoinsCount(int count) {
    if (_cashedIconCoinsCount != None) return;
    _iconCoinsCollected = 0;
    Store(_cashedIconCoinsCount, count);
}

void CashVaultData::SetCashedIntroCoinsCount(int count) {
    if (_cashedIntroCoinsCount == None) Store(_cashedIntroCoinsCount, count);
}

void CashVaultData::SetCashedProgressBarCoinsCount(int count) {
    if (_cashedProgressBarCoinsCount != None) return;
    _progressBarActivated = 0;
    Store(_cashedProgressBarCoinsCount, count);
}

void CashVaultData::CollectIconCoins(bool isCollected) {
    if (isCollected) _cashedIconCoinsCount = None;
    Store(_iconCoinsCollected, isCollected);
}

void CashVaultData::ActivateProgressBar(bool isActivated) {
    // Both counts are freed together, so the next intro and progress bar can each take a new one.
    if (isActivated) _cashedIntroCoinsCount = _cashedProgressBarCoinsCount = None;
    Store(_progressBarActivated, isActivated);
}

void CashVaultData::ResetValues(int eventInterval) {
    // Has to come first, since it also puts the status back to Locked and the time to 0.
    Reset();
    _nextEventFireTime = ServerTime::ToUnixTimeSeconds() + eventInterval;
    Store(_cashVaultStatus, Tallow::CashVaultStatus::Sleep);
}

// Takes the date itself, where the vault's method takes seconds from now.
void CumulativeOfferData::ResetValues(int nextEventFireTime) {
    Reset();
    _nextEventFireTime = nextEventFireTime;
    Store(_cumulativeOfferStatus, Tallow::CumulativeOfferStatus::Sleep);
}

} // namespace Tallow
