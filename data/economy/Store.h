#pragma once
#include "data/economy/PaymentConfig.h"
#include "platform/core/Handle.h"

/// The store of the device, which sells products for real money. Everything happens on the main thread.
namespace Tallow {

/// A product as the store sells it.
struct StoreProduct {
    std::string Id, StoreSpecificId; // ours, and the store's own
    std::string LocalizedPrice;      // as the store writes it
    std::string IsoCurrencyCode;
    double Price = 0;
    bool AvailableToPurchase = false;
    std::string TransactionId; // of a purchase
};
BOOST_DESCRIBE_STRUCT(StoreProduct, (),
                      (Id, StoreSpecificId, LocalizedPrice, IsoCurrencyCode, Price, AvailableToPurchase,
                       TransactionId))

enum class InitializationFailureReason {
    PurchasingUnavailable = 0,
    NoProductsAvailable = 1,
    AppNotKnown = 2
};
BOOST_DESCRIBE_ENUM(InitializationFailureReason, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)

enum class PurchaseFailureReason {
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7
};
BOOST_DESCRIBE_ENUM(PurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable,
                    SignatureInvalid, UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

/// Whether the store may forget a purchase, or waits for its confirmation.
enum class PurchaseProcessingResult { Complete = 0, Pending = 1 };

/// An open store.
class IStoreController {
public:
    virtual ~IStoreController() = default;
    virtual std::vector<StoreProduct> Products() const = 0;
    /// None for a product that the store doesn't know.
    virtual const StoreProduct* FindProduct(std::string_view id) const = 0;
    /// The listener is told how it ends.
    virtual void InitiatePurchase(const StoreProduct& product) = 0;
    virtual void ConfirmPendingPurchase(const StoreProduct& purchased) = 0;
};

/// Whom the store tells. A paid purchase is told again at each start until it is confirmed.
class IStoreListener : public Trackable {
public:
    virtual void OnInitialized(IStoreController& controller) = 0;
    virtual void OnInitializeFailed(InitializationFailureReason reason) = 0;
    virtual PurchaseProcessingResult ProcessPurchase(const StoreProduct& purchased) = 0;
    virtual void OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) = 0;
};

/// The way into the store: a real one, or `ScriptedStore`.
class IStore {
public:
    virtual ~IStore() = default;
    /// Opens the store with the products to sell.
    virtual void Initialize(IStoreListener& listener, const std::vector<Package>& products) = 0;
};

} // namespace Tallow
