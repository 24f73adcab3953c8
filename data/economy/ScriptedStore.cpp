/*
 * Plays the part of a store with delays and answers taken from a script. Open offers the products
 * and then tells again of payments left from earlier, while Sell waits and gives the scripted
 * answer. An accepted payment is written to Preferences before the listener hears of it, and is
 * erased only on confirmation. So a payment whose delivery was cut short comes up again at the
 * next opening.
 */
#include "data/economy/ScriptedStore.h"

#include "platform/core/FromAsset.h"
#include "platform/core/Preferences.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"

namespace Tallow {
namespace {

constexpr const char* PaymentsKey = "StorePayments";

} // namespace

ScriptedStore::ScriptedStore() : Script(FromAsset<StoreScript>("Settings/Store.json")) {}

ScriptedStore::Payments ScriptedStore::ReadPayments() {
    std::string text = Preferences::GetString(PaymentsKey);
    Payments payments;
    // Text that can't be read is deleted and counts as no payments, so it doesn't fail again at
    // each later read.
    if (!text.empty() && !Guarded("The store's open payments", [&] { payments = FromJson<Payments>(text); }))
        Preferences::DeleteKey(PaymentsKey);
    return payments;
}

void ScriptedStore::WritePayments(const Payments& payments) {
    Preferences::SetString(PaymentsKey, ToJson(payments));
    Preferences::SaveAtOnce(); // a real store has its own memory
}

void ScriptedStore::Initialize(IStoreListener& listener, const std::vector<Package>& products) {
    _listener = &listener;
    _tasks.Run(Open(products));
}

// Takes a copy of the products, as the caller's list may be gone when the wait is over.
Task<> ScriptedStore::Open(std::vector<Package> products) {
    co_await RealMilliseconds(Script.StartMilliseconds);
    // The listener is held by a handle and may have ended during the wait.
    if (!_listener) co_return;
    if (!Script.IsOpen) {
        _listener->OnInitializeFailed(InitializationFailureReason::PurchasingUnavailable);
        co_return;
    }
    // The store may be opened again with other products, which replace the earlier ones.
    _products.clear();
    for (const Package& package : products) {
        // A price of 1.5 with the currency "USD" reads "USD 1.50".
        std::string price = Script.Currency + " " + Format("{0:0.00}", package.Price);
        // Settled at the opening: a script changed to Unavailable later shows only in the answer
        // of Sell.
        bool isAvailable = AnswerTo(package.BundleId) != StoreAnswer::Unavailable;
        _products.push_back(
            {package.BundleId, package.BundleId, price, Script.Currency, package.Price, isAvailable});
    }
    _listener->OnInitialized(*this);
    // Follows OnInitialized, because the listener needs the controller to confirm. The loop walks
    // its own copy, so confirmations may rewrite the stored payments meanwhile. A payment whose
    // product isn't offered now is passed over and stays stored.
    for (const auto& [transaction, product] : ReadPayments())
        if (const StoreProduct* paid = FindProduct(product)) Deliver(*paid, transaction);
}

// The pointer leads into _products and holds only until the store is opened again.
const StoreProduct* ScriptedStore::FindProduct(std::string_view id) const {
    auto found = std::find_if(_products.begin(), _products.end(),
                              [&](const auto& product) { return product.Id == id; });
    return found == _products.end() ? nullptr : &*found;
}

StoreAnswer ScriptedStore::AnswerTo(const std::string& productId) const {
    // An answer set for the product goes before the general one: with Answer at Accept and "a" set
    // to Refuse, only "a" is refused.
    return Script.Answers.ValueOr(productId, Script.Answer);
}

void ScriptedStore::InitiatePurchase(const StoreProduct& product) { _tasks.Run(Sell(product)); }

Task<> ScriptedStore::Sell(StoreProduct product) {
    co_await RealMilliseconds(Script.AnswerMilliseconds);
    if (!_listener) co_return;
    // Read after the wait, so a change of the script in the meantime still counts.
    switch (AnswerTo(product.Id)) {
    case StoreAnswer::Refuse:
        _listener->OnPurchaseFailed(product, PurchaseFailureReason::PaymentDeclined);
        break;
    case StoreAnswer::Cancel:
        _listener->OnPurchaseFailed(product, PurchaseFailureReason::UserCancelled);
        break;
    case StoreAnswer::Unavailable:
        _listener->OnPurchaseFailed(product, PurchaseFailureReason::ProductUnavailable);
        break;
    case StoreAnswer::Accept: {
        std::string transaction = Format("{0}-{1}", product.Id, Random().Next(1 << 30));
        Payments payments = ReadPayments();
        payments[transaction] = product.Id;
        // Written before the delivery; if the process ends in between, the next opening finds the
        // payment.
        WritePayments(payments);
        Deliver(std::move(product), transaction);
    }
    }
}

// Works on a copy, so the transaction id doesn't get into the offered product.
void ScriptedStore::Deliver(StoreProduct product, const std::string& transactionId) {
    product.TransactionId = transactionId;
    if (_listener && _listener->ProcessPurchase(product) == PurchaseProcessingResult::Complete)
        ConfirmPendingPurchase(product);
}

void ScriptedStore::ConfirmPendingPurchase(const StoreProduct& purchased) {
    // Read afresh, so that payments added since the delivery aren't lost. Erasing an unknown
    // transaction changes nothing.
    Payments payments = ReadPayments();
    payments.erase(purchased.TransactionId);
    WritePayments(payments);
}

} // namespace Tallow
