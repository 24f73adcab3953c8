#pragma once
#include "data/economy/Store.h"
#include "platform/core/Task.h"

namespace Tallow {

/// How the scripted store answers a purchase.
enum class StoreAnswer { Accept = 0, Refuse = 1, Cancel = 2, Unavailable = 3 };
BOOST_DESCRIBE_ENUM(StoreAnswer, Accept, Refuse, Cancel, Unavailable)

struct StoreScript {
    bool IsOpen = true;
    int StartMilliseconds = 200, AnswerMilliseconds = 800;
    std::string Currency = "USD";
    StoreAnswer Answer = StoreAnswer::Accept;
    OrderedMap<std::string, StoreAnswer> Answers; // of single products
};
BOOST_DESCRIBE_STRUCT(StoreScript, (),
                      (IsOpen, StartMilliseconds, AnswerMilliseconds, Currency, Answer, Answers))

/// A store without money, where the device has no real one: it answers as its script says. Like a real one it
/// remembers what was paid until the purchase is confirmed, also through the end of the process.
class ScriptedStore : public IStore, IStoreController {
public:
    /// May be changed at any time.
    StoreScript Script;

    /// With the script in `assets/Settings/Store.json`.
    ScriptedStore();
    explicit ScriptedStore(StoreScript script) : Script(std::move(script)) {}

    void Initialize(IStoreListener& listener, const std::vector<Package>& products) override;

private:
    using Payments = OrderedMap<std::string, std::string>; // the product of each transaction

    std::vector<StoreProduct> Products() const override { return _products; }
    const StoreProduct* FindProduct(std::string_view id) const override;
    void InitiatePurchase(const StoreProduct& product) override;
    void ConfirmPendingPurchase(const StoreProduct& purchased) override;

    Task<> Open(std::vector<Package> products);
    Task<> Sell(StoreProduct product);
    StoreAnswer AnswerTo(const std::string& productId) const;
    void Deliver(StoreProduct product, const std::string& transactionId);
    static Payments ReadPayments();
    static void WritePayments(const Payments& payments);

    Handle<IStoreListener> _listener;
    std::vector<StoreProduct> _products;
    TaskScope _tasks;
};

} // namespace Tallow
