/*
 * Takes a purchase from the player's wish to the confirmed payment. Before the store is asked, the
 * purchase is noted in StartedPurchases, in _underWay and in the player's data. The store answers
 * later through ProcessPurchase or OnPurchaseFailed, which clear these notes and end in End, where
 * OnPurchase is raised. A delivered purchase stays pending in the store until ConfirmOnceSafe
 * finds it in a saved and settled town. Payments can also arrive that this run never asked for, so
 * the answers must not rely on _underWay.
 */
#include "data/economy/PaymentService.h"

#include "data/PlayerEvents.h"
#include "data/config/DataHolder.h"
#include "data/economy/StartedPurchases.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Json.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"

namespace Tallow {

// Hands out shared ownership, so that _sold keeps the configuration the store was opened with,
// even after another one is published.
static std::shared_ptr<const PaymentConfig> Shop() {
    if (auto config = DataHolder::Instance().TryGetData<PaymentConfig>()) return config;
    throw NotFoundError("Not found payment config");
}

const PaymentConfig& PaymentService::PaymentConfig() const { return *Shop(); }

// ---- The store ----

void PaymentService::Initialize(std::function<void(bool)> callback) {
    // Has to be read before the callback is added: a list that already holds someone means that a
    // start is under way, and the newcomer just waits for its answer.
    bool isStarting = !_onInitialized.empty();
    _onInitialized.push_back(std::move(callback));
    // Compares the objects, not their content: a newly published configuration differs from _sold,
    // so the store is opened again with its packages.
    if (IsInitialized() && _sold == Shop()) return AnswerCallbacks(true);
    if (isStarting) return;
    _sold = Shop();
    // If the store throws, no answer will come from it, so those who wait are told here.
    if (!Guarded("Starting the store", [&] { Store->Initialize(*this, _sold->Packages); }))
        AnswerCallbacks(false);
}

void PaymentService::AnswerCallbacks(bool isOpen) {
    if (!isOpen) _sold.reset(); // the next one who asks tries again
    // The list is emptied before the calls, so a callback that calls Initialize again joins a new
    // list instead of changing the one being walked. Each call is guarded on its own, so that one
    // that throws doesn't silence the rest.
    for (const auto& callback : std::exchange(_onInitialized, {}))
        Guarded("Telling that the store has started", [&] {
            if (callback) callback(isOpen);
        });
}

void PaymentService::OnInitialized(IStoreController& controller) {
    Log().Info("PaymentService is Initialized");
    // Must be set before the callbacks are answered: a waiting BuyProduct goes on to TryBuy, which
    // finds no product without the controller.
    _controller = &controller;
    for (const StoreProduct& product : controller.Products())
        Log().Trace(product.Id + ":" + product.LocalizedPrice + " - " + product.IsoCurrencyCode);
    _tasks.Run(DropUnreportedPurchases());
    AnswerCallbacks(true);
}

Task<> PaymentService::DropUnreportedPurchases() {
    co_await NextFrame(); // the store reports right after it has opened
    // Clears only the started transactions in the player's data. What this run has asked for is
    // left alone, as its answer is yet to come. Note the two ids: _underWay holds the BundleId,
    // the player's data the Id.
    for (const Package& package : PaymentConfig().Packages)
        if (!std::ranges::count(_underWay, package.BundleId))
            UserDataContainer->paymentsData.RemovedStartedTransaction(package.Id);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

void PaymentService::OnInitializeFailed(InitializationFailureReason reason) {
    Log().Warn(Format("Iap module not initilize from reason : {0}", EnumName(reason)));
    AnswerCallbacks(false);
}

// Null has two meanings, a store that isn't open and a product it doesn't know. The price methods
// fall back to the configuration or to "USD" in both cases.
const StoreProduct* PaymentService::FindProduct(const std::string& productId) const {
    return IsInitialized() ? _controller->FindProduct(productId) : nullptr;
}

const Package& PaymentService::RequirePackage(const std::string& productId) const {
    if (const Package* package = PaymentConfig().GetPackage(productId)) return *package;
    throw NotFoundError("package " + productId + " not found in config");
}

// ---- Prices ----

std::string PaymentService::GetPrice(const std::string& productId, bool fromConfig) const {
    // Looked up even if the store has a price, so a product that isn't in the configuration throws
    // instead of getting one.
    const Package& package = RequirePackage(productId);
    const StoreProduct* product = fromConfig ? nullptr : FindProduct(productId);
    return product ? product->LocalizedPrice : ToText(package.Price);
}

std::string PaymentService::GetCurrencyCode(const std::string& productId) const {
    // The result isn't needed; the call throws for an unknown product.
    RequirePackage(productId);
    if (const StoreProduct* product = FindProduct(productId)) {
        Log().Info("package: " + ToJson(*product));
        std::string code = product->IsoCurrencyCode;
        // The character goes in as unsigned, because std::toupper is undefined for negative
        // values. "usd" becomes "USD".
        std::transform(code.begin(), code.end(), code.begin(),
                       [](unsigned char c) { return char(std::toupper(c)); });
        return code;
    }
    // Before the store is open every product is missing, so only an open store makes this an
    // error.
    if (IsInitialized()) Log().Error("GetCurrencyCode package " + productId + " not found!");
    return "USD";
}

float PaymentService::GetPriceQuantity(const std::string& productId) const {
    constexpr double NoPriceYet = 0.01; // what a store says before it knows better
    const Package& package = RequirePackage(productId);
    const StoreProduct* product = FindProduct(productId);
    // With 4.99 in the configuration, a store price of 5.49 gives 5.49, while 0.01 or a missing
    // product gives 4.99. The comparison is made in double, before the price is narrowed to float.
    return product && product->Price != NoPriceYet ? float(product->Price) : package.Price;
}

// ---- Purchases ----

void PaymentService::BuyProduct(const std::string& productId) {
    if (IsInitialized()) return TryBuy(productId);
    Log().Error("Buy product " + productId + " fail, service is not initialized");
    // The purchase waits for the store and then goes on. If the store doesn't open, End still
    // raises OnPurchase, as a Purchase task would otherwise wait forever. The id is captured by
    // value because the callback may run long after this call.
    Initialize([this, productId](bool isOpen) {
        if (isOpen)
            TryBuy(productId);
        else
            End(false, productId, "service is not initialized");
    });
}

void PaymentService::TryBuy(const std::string& productId) {
    try {
        const StoreProduct* product = FindProduct(productId);
        if (!product || !product->AvailableToPurchase) {
            Log().Error("Buy product " + productId + " fail, product not found or not available to purchase");
            return End(false, productId, "product not found or not available to purchase");
        }
        Log().Debug("start product purchase " + productId);
        const Package& package = RequirePackage(productId);
        // All notes are made and saved before the store is asked, since its answer may come only
        // after a restart and must then find what was promised.
        StartedPurchases::Add(productId, ContentService->PromisedBy(package));
        _underWay.push_back(productId);
        UserDataContainer->paymentsData.AddStartedTransaction(package.Id);
        UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
        _controller->InitiatePurchase(*product);
    } catch (const std::exception& error) {
        Log().Error("Buy Product " + productId +
                    " FAIL. Exception); during purchase. Exception : " + error.what());
        ReportError(std::current_exception(), "Buying " + productId);
        OnAnswer(productId);
        End(false, productId, error.what());
    }
}

void PaymentService::OnAnswer(const std::string& productId) {
    StartedPurchases::Forget(productId);
    // Takes out a single entry, as the same product may be asked for twice. With two entries, the
    // first answer leaves one, and End then keeps the started transaction for the second. A
    // payment from an earlier run has no entry here.
    const auto answered = std::ranges::find(_underWay, productId);
    if (answered != _underWay.end()) _underWay.erase(answered);
}

void PaymentService::End(bool success, const std::string& productId, const std::string& reason) {
    const Package* package = PaymentConfig().GetPackage(productId);
    // A product that has left the configuration ends with the id -1, so its listeners still get
    // their answer.
    int packageId = package ? package->Id : -1;
    if (!std::ranges::count(_underWay, productId)) // else another one is
        UserDataContainer->paymentsData.RemovedStartedTransaction(packageId);
    // Saving and telling are guarded apart, so a failed save doesn't keep the answer from the
    // listeners.
    Guarded("Saving the end of a purchase",
            [&] { UserDataContainer->SaveData(UserDataContainer::OnlyChanged); });
    Guarded("Telling the end of a purchase",
            [&] { OnPurchase.Raise(success, productId, packageId, reason); });
}

// TryBuy makes one note in Preferences and one in the player's data. If only the first is found,
// the purchase is taken to have begun in another town.
static bool WasStartedElsewhere(const Package* package, const PaymentsData& town) {
    return package && StartedPurchases::Find(package->BundleId) &&
           !town.ContainsStartedTransactionId(package->Id);
}

PurchaseProcessingResult PaymentService::ProcessPurchase(const StoreProduct& purchased) {
    const std::string& transaction = purchased.TransactionId; // some purchases have none
    // A known transaction has been granted already, so it is only confirmed and not delivered
    // twice. An empty id can't be recognised and goes on to delivery.
    if (!transaction.empty() && UserDataContainer->paymentsData.Contains(transaction)) {
        _tasks.Run(ConfirmOnceSafe(purchased)); // the game was killed before it could
        return PurchaseProcessingResult::Pending;
    }
    Log().Info("Complete store payment from " + purchased.Id);
    // Must be found out before the delivery is answered, because OnAnswer and End remove the very
    // notes it looks at.
    const bool isOfAnotherTown =
        WasStartedElsewhere(PaymentConfig().GetPackage(purchased.Id), UserDataContainer->paymentsData);
    bool isDelivered = false;
    Guarded("Delivering " + purchased.Id, [&] { isDelivered = Deliver(purchased); });
    if (isDelivered) {
        // Comes before End, which leaves the started transaction in place while the product is in
        // _underWay. After a failed delivery this is skipped, so the notes stay for the next time
        // the store tells of the payment.
        OnAnswer(purchased.Id);
        Count(purchased, RequirePackage(purchased.Id));
    }
    if (isDelivered && isOfAnotherTown)
        End(false, purchased.Id, "it was another town's"); // this one's savings box and offers stay
    else
        End(isDelivered, purchased.Id, isDelivered ? "success" : "the purchase could not be delivered");
    if (isDelivered) DataSynchronizationService->StartSynchronization();
    return PurchaseProcessingResult::Pending; // unless it is confirmed, the store tells of it again
}

bool PaymentService::Deliver(const StoreProduct& purchased) {
    float price = GetPriceQuantity(purchased.Id);
    if (!ContentService->DeliverContent(purchased.Id, purchased.TransactionId, price)) return false;
    _tasks.Run(ConfirmOnceSafe(purchased));
    return true;
}

// Takes the product by value, because the task outlives the store's call and its reference.
Task<> PaymentService::ConfirmOnceSafe(StoreProduct purchased) {
    while (Preferences::IsSaveOwed() || !DataSynchronizationService->IsTownSettled()) co_await NextFrame();
    // During the wait another town may have taken the place of the one that got the goods, so they
    // are brought along first. If the transaction is still missing after that, the purchase is
    // processed anew rather than confirmed without goods.
    BringPaidPurchases();
    if (UserDataContainer->paymentsData.Contains(purchased.TransactionId))
        _controller->ConfirmPendingPurchase(purchased);
    else
        ProcessPurchase(purchased);
}

void PaymentService::BringPaidPurchases() {
    if (ContentService->BringPaidPurchases()) DataSynchronizationService->StartSynchronization();
}

void PaymentService::Count(const StoreProduct& product, const Package& package) {
    // Guarded, so that a subscriber who throws doesn't keep the purchase from being counted below.
    // ProcessPurchase calls this before End, whose save then includes the new numbers.
    Guarded("Telling of " + package.BundleId, [&] {
        EventsBus::Publish(ProductPurchasedEvent{product, package, GetCurrencyCode(package.BundleId),
                                                 GetPrice(package.BundleId, true)});
    });
    AnalyticsData& analytics = UserDataContainer->analyticsData;
    analytics.SetRealPurchaseCount(analytics.RealPurchaseCount() + 1);
    analytics.UpdatePaymentTir(package);
}

void PaymentService::OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) {
    Log().Error(Format("OnPurchaseFailed: FAIL. Product: '{0}', PurchaseFailureReason: {1}",
                       product.StoreSpecificId, EnumName(reason)));
    OnAnswer(product.Id);
    // Listeners get the name of the reason as text, such as "UserCancelled".
    End(false, product.Id, EnumName(reason));
}

} // namespace Tallow
