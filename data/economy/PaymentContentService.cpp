/*
 * Delivers what was bought with real money. DeliverContent works out the content, keeps it under
 * its transaction in PaidPurchases and grants it. BringPaidPurchases goes through the kept
 * purchases and grants those whose transaction the player's data lacks. Both end in Grant, which
 * hands out the items, records the transaction, updates the purchase totals and saves.
 */
#include "data/economy/PaymentContentService.h"

#include "data/config/DataHolder.h"
#include "platform/core/Numbers.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

StartedPurchase PaymentContentService::PromisedBy(const Package& package) const {
    return {Contents->Of(package),
            AdditionalContentProvider->GetAdditionalContentFromPackage(package.BundleId)};
}

bool PaymentContentService::DeliverContent(std::string_view productId, const std::string& transactionId,
                                           float priceQuantity) {
    auto config = DataHolder::Instance().TryGetData<PaymentConfig>();
    // Without a configuration this throws, while an unknown product returns false. In both cases
    // nothing has been kept or granted yet.
    if (!config) throw NotFoundError("payment config not found");
    const Package* package = config->GetPackage(productId);
    if (!package) {
        Log().Error(Format("Paid product {0} has no package", productId));
        return false;
    }
    const StartedPurchase now = PromisedBy(*package);
    // A purchase stored for this product goes before the content worked out now, which is only the
    // fallback. So a savings box that has changed since doesn't change what was promised.
    const StartedPurchase promised = StartedPurchases::Find(package->BundleId).value_or(now);
    PaidPurchase purchase{package->Id, package->Price, priceQuantity, promised.Content};
    // A promise may lack its extras; those worked out now then take their place.
    std::ranges::copy(promised.Extras ? *promised.Extras : *now.Extras, std::back_inserter(purchase.Content));
    // A delivery that stopped halfway would be repeated by the store, and its first items with it.
    std::erase_if(purchase.Content, [&](const PackageContent& item) { return !CanBeGranted(item); });
    // Kept before the grant, so that BringPaidPurchases can still bring it if the game ends in
    // between. Without a transaction there is no key to keep it under.
    if (!transactionId.empty()) PaidPurchases::Keep(transactionId, purchase);
    Grant(transactionId, purchase);
    return true;
}

bool PaymentContentService::BringPaidPurchases() {
    bool hasBrought = false;
    for (const auto& [transaction, purchase] : PaidPurchases::Read()) {
        // Granting doesn't remove the entry from PaidPurchases. This check is what keeps a
        // purchase from being granted again on the next call, since Grant records its transaction.
        if (UserDataContainer->paymentsData.Contains(transaction)) continue;
        Grant(transaction, purchase);
        hasBrought = true;
    }
    return hasBrought;
}

void PaymentContentService::Grant(const std::string& transactionId, const PaidPurchase& purchase) {
    // Each item has its own guard, so one that fails stops neither the others nor the recording of
    // the transaction below.
    for (const PackageContent& item : purchase.Content)
        Guarded("A bought item", [&] { ProcessContentItem(item, purchase); });

    Tallow::UserDataContainer& user = *UserDataContainer;
    user.paymentsData.AddTransaction(transactionId);
    user.paymentsData.Invalidate(); // the transaction is saved with its goods
    user.offers.SetPurchasesCount(user.offers.PurchasesCount() + 1);
    // Adds what the store took, not the configured price.
    user.offers.SetPurchasesSum(user.offers.PurchasesSum() + purchase.PriceQuantity);
    user.SaveData(Tallow::UserDataContainer::OnlyChanged);
}

bool PaymentContentService::CanBeGranted(const PackageContent& content) {
    // Only fetches the processor and doesn't run it, so asking grants nothing.
    return Guarded("A bought item", [&] { ContentProcessorsFactory->Get(content.Type); });
}

void PaymentContentService::ProcessContentItem(const PackageContent& content, const PaidPurchase& purchase) {
    if (content.Type == ContentType::Gold) {
        AnalyticsData& analytics = UserDataContainer->analyticsData;
        // Bought gold goes into the purchase counters here; gold from awards and levels is counted
        // elsewhere, under other totals.
        analytics.SetCurrencyPurchased(LimitedSum(analytics.CurrencyPurchased(), content.Count));
        analytics.SetCurrencyAllPurchased(LimitedSum(analytics.CurrencyAllPurchased(), content.Count));
    }
    // The source is noted with the package id and the configured price, unlike the purchase sum in
    // Grant.
    AddContentWithSource(content, "purchase", "", std::to_string(purchase.PackageId), ToText(purchase.Price));
}

} // namespace Tallow
