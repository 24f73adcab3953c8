#pragma once
#include "data/economy/PaymentConfig.h"
#include "data/state/AbstractUserData.h"

/// Sections about what the player buys. Times are int dates.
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

/// A payment as the server knows it.
struct PaymentData {
    std::string order_id, bundle_id;
    float price = 0;
    int payment_time = 0;
};
BOOST_DESCRIBE_STRUCT(PaymentData, (), (order_id, bundle_id, price, payment_time))

/// The purchases that were started and delivered.
class PaymentsData : public UserData<PaymentsData> {
public:
    /// Written with the next change: the end of the started purchase.
    void AddTransaction(const std::string& transactionId) { ++transactions[transactionId]; }
    bool Contains(const std::string& transactionId) const { return transactions.contains(transactionId); }
    void AddStartedTransaction(int packageId);
    void RemovedStartedTransaction(int packageId);
    bool ContainsStartedTransactionId(int packageId) const { return startedTransactions.contains(packageId); }

    /// Replaces the payments known from the server.
    void InsertAll(const std::vector<PaymentData>& payments);
    int CountPurchased() const;
    void Clear(bool oblivion) override;

private:
    OrderedMap<std::string, int> transactions;
    OrderedMap<int, int> startedTransactions;
    std::optional<OrderedMap<std::string, PaymentData>> _payments; // none before the server has answered
    BOOST_DESCRIBE_CLASS(PaymentsData, (), (), (), (transactions, startedTransactions))
};

enum class CashVaultStatus {
    Locked = 0,
    ReadyToActivate = 1,
    Sleep = 2,
    GetMinCount = 3,
    GetMaxCount = 4,
    InProgress = 5,
    Complete = 6
};
BOOST_DESCRIBE_ENUM(CashVaultStatus, Locked, ReadyToActivate, Sleep, GetMinCount, GetMaxCount, InProgress,
                    Complete)

/// The coins saved in the vault. A count that is cached for an animation stays until that has been shown.
class CashVaultData : public UserData<CashVaultData> {
public:
    bool IconCoinsCollected() const { return _iconCoinsCollected == 1; }
    bool ProgressBarActivated() const { return _progressBarActivated == 1; }
    USER_PROPERTY(bool, AlreadyAppeared, _alreadyAppeared)
    USER_PROPERTY(int, CurrentCoinsCount, _currentCoinsCount)
    USER_PROPERTY(Tallow::CashVaultStatus, CashVaultStatus, _cashVaultStatus)
    USER_PROPERTY(int, NextEventFireTime, _nextEventFireTime)

    int CashedIconCoinsCount() const { return _cashedIconCoinsCount; }
    void SetCashedIconCoinsCount(int count);
    int CashedIntroCoinsCount() const { return _cashedIntroCoinsCount; }
    void SetCashedIntroCoinsCount(int count);
    int CashedProgressBarCoinsCount() const { return _cashedProgressBarCoinsCount; }
    void SetCashedProgressBarCoinsCount(int count);

    void CollectIconCoins(bool isCollected);
    void ActivateProgressBar(bool isActivated);
    /// The vault sleeps until the next event, in so many seconds.
    void ResetValues(int eventInterval);

private:
    static constexpr int None = -1;
    int _iconCoinsCollected = 1, _progressBarActivated = 1, _alreadyAppeared = 0, _currentCoinsCount = 0;
    int _cashedIconCoinsCount = None, _cashedIntroCoinsCount = None, _cashedProgressBarCoinsCount = None;
    int _nextEventFireTime = 0;
    Tallow::CashVaultStatus _cashVaultStatus = Tallow::CashVaultStatus::Locked;
    BOOST_DESCRIBE_CLASS(CashVaultData, (), (), (),
                         (_iconCoinsCollected, _progressBarActivated, _alreadyAppeared, _currentCoinsCount,
                          _cashedIconCoinsCount, _cashedIntroCoinsCount, _cashedProgressBarCoinsCount,
                          _nextEventFireTime, _cashVaultStatus))
};

enum class CumulativeOfferStatus {
    Sleep = 0,
    ReadyToActivate = 1,
    Expired = 2,
    InProgress = 3,
    ReadyToComplete = 4,
    Complete = 5
};
BOOST_DESCRIBE_ENUM(CumulativeOfferStatus, Sleep, ReadyToActivate, Expired, InProgress, ReadyToComplete,
                    Complete)

/// The coupons collected for the coupon offer.
class CumulativeOfferData : public UserData<CumulativeOfferData> {
public:
    USER_PROPERTY(int, NextEventFireTime, _nextEventFireTime)
    USER_PROPERTY(int, OfferTimeLimit, _offerTimeLimit)
    USER_PROPERTY(int, CurrentCouponsCount, _currentCouponsCount)
    USER_PROPERTY(int, CashedCouponsCount, _cashedCouponsCount)
    USER_PROPERTY(int, CashedIntroCouponsCount, _cashedIntroCouponsCount)
    USER_PROPERTY(bool, AlreadyAppeared, _alreadyAppeared)
    USER_PROPERTY(bool, IntroWindowOpened, _introWindowOpened)
    USER_PROPERTY(bool, X2AnimationAlreadyShown, _showX2Animation)
    USER_PROPERTY(Tallow::CumulativeOfferStatus, CumulativeOfferStatus, _cumulativeOfferStatus)
    /// The offer sleeps until that time.
    void ResetValues(int nextEventFireTime);

private:
    int _nextEventFireTime = 0, _offerTimeLimit = 0, _alreadyAppeared = 0, _introWindowOpened = 0;
    int _currentCouponsCount = 0, _cashedCouponsCount = 0, _cashedIntroCouponsCount = 0, _showX2Animation = 0;
    Tallow::CumulativeOfferStatus _cumulativeOfferStatus = Tallow::CumulativeOfferStatus::ReadyToActivate;
    BOOST_DESCRIBE_CLASS(CumulativeOfferData, (), (), (),
                         (_nextEventFireTime, _offerTimeLimit, _alreadyAppeared, _introWindowOpened,
                          _currentCouponsCount, _cashedCouponsCount, _cashedIntroCouponsCount,
                          _showX2Animation, _cumulativeOfferStatus))
};

} // namespace Tallow
