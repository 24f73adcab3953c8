#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "economy/offers/OfferTrigger.h"
#include "economy/offers/Offers.h"
#include "ui/hud/icons/IconViews.h"

namespace Tallow {

/// Keeps the offers that are sold for a limited time. One is ready, when a trigger has passed and it doesn't
/// start by itself; then active; and finished once it has run out or was bought, in whichever run the store
/// delivers it.
class OfferService : public Trackable, public IDependent {
public:
    static constexpr int StartBundleOfferId = 1, OneTimeStartBundleId = 2, HalloweenBundleId = 3;
    static constexpr int ForceWindowInterval = 600; // seconds
    using Offer = std::shared_ptr<const AbstractOffer>;

    /// Whether it was bought, and which.
    Event<bool, int> PurchasedOffer;
    Event<int> OfferIsReady, ExpiredOffer;
    Event<int, OfferTriggerType> ForcedOffer;

    void OnInjected() override;
    /// Takes up the saved offers anew.
    void Init(std::shared_ptr<const PaymentConfig> paymentConfig);

    const std::vector<Offer>& ActiveOffers() const { return _activeOffers; }
    Offer GetActiveOfferById(int offerId) const;
    /// The active one that sells this product, or none.
    Offer GetActiveOfferOf(std::string_view bundleId) const;
    /// For their icons.
    std::vector<OfferViewData> GetActiveOffers() const;
    /// Also one that isn't active.
    bool IsExpiredOffer(int offerId) const;
    /// The store has been asked for it, and hasn't answered.
    bool IsBeingBought(int offerId) const;
    bool ContainsReadyOffer(int offerId) const { return Saved().ReadyToStartOffers().contains(offerId); }
    const Package& GetOfferPackageFromId(int offerId) const {
        return _paymentConfig->GetOfferPackageFromId(offerId);
    }
    const std::string& GetBundleIdFromOffer(int offerId) const {
        return GetOfferPackageFromId(offerId).BundleId;
    }

    void ApplyTrigger(const OfferTrigger& trigger);
    void StartOffer(int offerId, OfferTriggerType triggerType, bool ignoreAutoStart);
    void StartReadyOffer(int offerId);
    void FinishOffer(int offerId);
    /// Ends those that have run out, and tells nobody.
    void CheckFinishedOffers();
    /// Tells whether it was bought; the purchase goes on when the task is dropped. One that runs already is
    /// only waited for.
    Task<bool> BuyOffer(int offerId, std::string paymentPlace);

    // Windows that a trigger has asked for, until they are shown or the next `Init`.
    const OrderedMap<int, OfferTriggerType>& ForceOfferIds() const { return _forceOfferIds; }
    void ApplyForceTrigger(const OfferTrigger& trigger);
    void CompleteForceOffer(int offerId) { _forceOfferIds.erase(offerId); }
    bool CanShowForcedStartBundle() const;

    /// Until its windows have closed; at once for one that isn't active. While the last chance runs, that
    /// is shown in place of the start bundle, once at a time, and asks before it is given up.
    Task<> ShowOfferWindowById(IOpenWindowCommand& open, int offerId);

private:
    OffersData& Saved() const { return UserData->offers; }
    void Restore();
    void Expire(int offerId);
    void ForceShowOfferById(int offerId, OfferTriggerType triggerType);
    void OnPurchase(bool success, const std::string& productId, int packageId, const std::string& reason);
    Task<> ShowOneTimeLoop(IOpenWindowCommand& open, std::string headerKey);
    void HideOneTimeWindow();

    Dependency<IPaymentService> Payments{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    std::shared_ptr<const PaymentConfig> _paymentConfig;
    std::vector<Offer> _activeOffers;
    OrderedMap<int, OfferTriggerType> _forceOfferIds;
    OrderedMap<int, std::string> _paymentPlaces; // of the offers that are being bought in this run
    bool _isShowingLastChance = false;
    Subscription _purchases;
};

} // namespace Tallow
