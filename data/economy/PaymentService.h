#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/economy/PaymentContentService.h"
#include "data/economy/Store.h"
#include "platform/core/Task.h"

namespace Tallow {

/// Sells the packages of the shop through the device's store. Products go by their store ids.
class IPaymentService {
public:
    virtual ~IPaymentService() = default;

    /// How a purchase ended, once for each: success, product, package and "success" or what went wrong.
    Event<bool, const std::string&, int, const std::string&> OnPurchase;

    /// Opens the store if need be, also when other products have been published; the callback is told whether
    /// it is open.
    virtual void Initialize(std::function<void(bool)> callback) = 0;
    virtual bool IsInitialized() const = 0;
    virtual void BuyProduct(const std::string& productId) = 0;
    /// At the start of a visit: what was bought comes along into a town that has taken another's place.
    virtual void BringPaidPurchases() = 0;

    /// As the store writes it, or as it stands in the configuration while there is no store.
    virtual std::string GetPrice(const std::string& productId, bool fromConfig = false) const = 0;
    virtual std::string GetCurrencyCode(const std::string& productId) const = 0;
    virtual float GetPriceQuantity(const std::string& productId) const = 0;
    /// As it is now: another one comes with each download of packs.
    virtual const Tallow::PaymentConfig& PaymentConfig() const = 0;
};

/// Delivers a purchase first and confirms it to the store then, so that none is lost when the game ends in
/// between.
class PaymentService : public IPaymentService, public IStoreListener, public IDependent {
public:
    Dependency<IStore> Store{this};
    Dependency<PaymentContentService> ContentService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IDataSynchronizationService> DataSynchronizationService{this};

    void Initialize(std::function<void(bool)> callback) override;
    bool IsInitialized() const override { return _controller != nullptr; }
    void BuyProduct(const std::string& productId) override;
    void BringPaidPurchases() override;
    std::string GetPrice(const std::string& productId, bool fromConfig) const override;
    std::string GetCurrencyCode(const std::string& productId) const override;
    float GetPriceQuantity(const std::string& productId) const override;
    const Tallow::PaymentConfig& PaymentConfig() const override;

    void OnInitialized(IStoreController& controller) override;
    void OnInitializeFailed(InitializationFailureReason reason) override;
    PurchaseProcessingResult ProcessPurchase(const StoreProduct& purchased) override;
    void OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) override;

private:
    void TryBuy(const std::string& productId);
    /// Grants and saves a paid product, and only then confirms it.
    bool Deliver(const StoreProduct& purchased);
    /// Once the goods are on the disk, and the town is sure to be the player's.
    Task<> ConfirmOnceSafe(StoreProduct purchased);
    /// For the statistics.
    void Count(const StoreProduct& product, const Package& package);
    /// The store has answered: what was noted for the purchase has served.
    void OnAnswer(const std::string& productId);
    /// The purchase is over. Never throws, so that no purchase ends twice.
    void End(bool success, const std::string& productId, const std::string& reason);
    /// A purchase of an earlier run that the opened store doesn't report was never paid.
    Task<> DropUnreportedPurchases();
    void AnswerCallbacks(bool isOpen);
    const Package& RequirePackage(const std::string& productId) const;
    const StoreProduct* FindProduct(const std::string& productId) const;

    std::shared_ptr<const Tallow::PaymentConfig> _sold; // what the store was opened with
    IStoreController* _controller = nullptr;            // of the open store
    std::vector<std::function<void(bool)>> _onInitialized;
    std::vector<std::string> _underWay; // products that this run has asked for, without an answer yet
    TaskScope _tasks;
};

} // namespace Tallow
