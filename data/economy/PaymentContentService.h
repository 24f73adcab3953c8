#pragma once
#include "data/economy/AdditionalContentProvider.h"
#include "data/economy/GameContentService.h"
#include "data/economy/PackageContents.h"
#include "data/economy/PaidPurchases.h"
#include "data/economy/StartedPurchases.h"

namespace Tallow {

/// Grants what was bought in the store.
class PaymentContentService : public GameContentService {
public:
    Dependency<Tallow::AdditionalContentProvider> AdditionalContentProvider{this};
    Dependency<PackageContents> Contents{this};

    /// All that who buys the package now is to get.
    StartedPurchase PromisedBy(const Package& package) const;
    /// Grants all items of the product, or nothing at all: false when it has no package. An item that can't
    /// be granted is logged and skipped, so that a redelivery never repeats the others.
    bool DeliverContent(std::string_view productId, const std::string& transactionId, float priceQuantity);
    /// Grants what was bought for a town whose place another one has taken. False if there is nothing.
    bool BringPaidPurchases();

private:
    bool CanBeGranted(const PackageContent& content);
    void Grant(const std::string& transactionId, const PaidPurchase& purchase);
    void ProcessContentItem(const PackageContent& content, const PaidPurchase& purchase);
};

} // namespace Tallow
