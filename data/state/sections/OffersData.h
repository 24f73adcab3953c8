#pragma once
#include "data/economy/PaymentConfig.h"
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// The offers that run, wait or were bought, and what was spent in the store.
class OffersData : public UserData<OffersData> {
public:
    USER_PROPERTY(int, CountShowStartBundle, countShowStartBundle)
    USER_PROPERTY(int, ShowStartBundleWindowTime, showStartBundleWindowTime)
    USER_PROPERTY(int, CountShowOneTime, countShowOneTime)
    USER_PROPERTY(int, EndTimeDiscount, endTimeDiscount)
    USER_PROPERTY(int, PurchasesCount, purchasesCount)
    USER_PROPERTY(bool, ActiveDiscount, activeDiscount)
    USER_PROPERTY(bool, CompleteDiscount, completeDiscount)
    float PurchasesSum() const { return float(newPurchaseSum) / 100; }
    void SetPurchasesSum(float sum);
    const OrderedMap<int, int>& Offers() const { return offers; }
    const OrderedMap<int, OfferTriggerType>& ReadyToStartOffers() const { return readyToStartOffers; }

    /// How often the extra moves were offered in this run.
    int CountShowPurchased = 0;

    void AddOffer(int offerId, int endTime) { Store(offers[offerId], endTime); }
    void FinishOffer(int offerId);
    /// An offer that is ready already keeps its trigger.
    void AddReadyOffer(int offerId, OfferTriggerType trigger);
    /// Throws when the offer isn't ready.
    void StartReadyOffer(int offerId);
    void PurchaseOffer(int offerId);
    bool IsPurchasedOffer(int offerId) const { return purchased.contains(offerId); }

    void KeepInReach() override;

    // Of this run: written only along with other changes.
    void OpenOfferWindow(int offerId, bool isOpen) { openOfferWindows[offerId] = isOpen; }
    bool IsOfferWindowOpened(int offerId) const;
    void ResetOffersWindowsOpenValue() { openOfferWindows.clear(); }
    void OpenOfferIcon(int offerId) { openOfferIcons.TryAdd(offerId, 1); }
    bool IsOfferIconAppeared(int offerId) const { return openOfferIcons.contains(offerId); }

private:
    OrderedMap<int, int> openOfferWindows, openOfferIcons, offers;
    OrderedMap<int, OfferTriggerType> readyToStartOffers;
    OrderedMap<int, int> purchased;
    int countShowStartBundle = 0, showStartBundleWindowTime = 0, countShowOneTime = 0;
    int endTimeDiscount = 0, activeDiscount = 0, completeDiscount = 0;
    int purchasesCount = 0, newPurchaseSum = 0; // the sum in hundredths
    BOOST_DESCRIBE_CLASS(OffersData, (), (), (),
                         (openOfferWindows, openOfferIcons, offers, readyToStartOffers, purchased,
                          countShowStartBundle, showStartBundleWindowTime, countShowOneTime, endTimeDiscount,
                          activeDiscount, completeDiscount, purchasesCount, newPurchaseSum))
};

} // namespace Tallow
