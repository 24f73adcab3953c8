#pragma once
#include "data/economy/MonetizationExtensions.h"
#include "data/economy/PaymentService.h"

namespace Tallow {

/// The base of the rules of an offer that fills up with the player's wins and is then sold as one product. It
/// lives as long as the game, so a purchase counts wherever the store's answer finds him.
class FillingOfferProvider : public IDependent {
public:
    /// Each result of buying its product: whether it was bought.
    Event<bool> OnPurchaseComplete;
    /// Whoever lets the bought coins fly takes this away, so that they fly once.
    bool CanShowReceivedCoins = true;

    void OnInjected() override;

    const Package& Product() const { return Payments->PaymentConfig().GetPackageByBundleId(_productId); }
    int PaymentPackageId() const { return Product().Id; }
    /// The store's, else the configured one.
    std::string PriceText() const;
    void Buy() { Payments->BuyProduct(_productId); }
    /// The store has been asked, and hasn't answered.
    bool IsBeingBought() const;

protected:
    explicit FillingOfferProvider(std::string_view productId) : _productId(productId) {}
    /// Its content has been delivered.
    virtual void OnBought() = 0;
    static bool IsKitchenLevel();

    Dependency<UserDataContainer> UserData{this};

private:
    void OnPurchase(bool success, const std::string& productId);

    Dependency<IPaymentService> Payments{this};
    Dependency<CurrencyCodeProvider> Currencies{this};
    std::string _productId;
    Subscription _purchases;
};

} // namespace Tallow
