#include "data/economy/PaymentContentService.h"

#include "data/config/DataHolder.h"
#include "platform/core/Numbers.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

bool PaymentContentService::DeliverContent(std::string_view productId, const std::string& transactionId,
                                           float priceQuantity) {
    auto config = DataHolder::Instance().TryGetData<PaymentConfig>();
    if (!config) throw NotFoundError("payment config not found");
    const Package* package = config->GetPackage(productId);
    if (!package) {
        Log().Error(Format("Paid product {0} has no package", productId));
        return false;
    }
    std::vector<PackageContent> content = Contents->Of(*package);
    for (PackageContent& item : AdditionalContentProvider->GetAdditionalContentFromPackage(productId))
        content.push_back(std::move(item));
    // A delivery that stopped halfway would be repeated by the store, and its first items with it.
    std::erase_if(content, [&](const PackageContent& item) { return !CanBeGranted(item, *package); });
    for (const PackageContent& item : content)
        Guarded("An item of " + package->BundleId, [&] { ProcessContentItem(item, *package); });

    Tallow::UserDataContainer& user = *UserDataContainer;
    user.paymentsData.AddTransaction(transactionId);
    user.offers.SetPurchasesCount(user.offers.PurchasesCount() + 1);
    user.offers.SetPurchasesSum(user.offers.PurchasesSum() + priceQuantity);
    return true;
}

bool PaymentContentService::CanBeGranted(const PackageContent& content, const Package& package) {
    return Guarded("An item of " + package.BundleId, [&] { ContentProcessorsFactory->Get(content.Type); });
}

void PaymentContentService::ProcessContentItem(const PackageContent& content, const Package& package) {
    if (content.Type == ContentType::Gold) {
        AnalyticsData& analytics = UserDataContainer->analyticsData;
        analytics.SetCurrencyPurchased(LimitedSum(analytics.CurrencyPurchased(), content.Count));
        analytics.SetCurrencyAllPurchased(LimitedSum(analytics.CurrencyAllPurchased(), content.Count));
    }
    AddContentWithSource(content, "purchase", "", std::to_string(package.Id), ToText(package.Price));
}

} // namespace Tallow
