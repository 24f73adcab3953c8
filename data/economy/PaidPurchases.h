#pragma once
#include "data/economy/PackageContent.h"
#include "platform/core/OrderedMap.h"

namespace Tallow {

/// What was bought with real money, as it was at that moment.
struct PaidPurchase {
    int PackageId = 0;
    float Price = 0;         // as configured
    float PriceQuantity = 0; // as the store took it
    std::vector<PackageContent> Content;
};
BOOST_DESCRIBE_STRUCT(PaidPurchase, (), (PackageId, Price, PriceQuantity, Content))

/// The purchases that the cloud may lack still, by transaction. They lie apart from the town: where another
/// one takes its place, they come along.
namespace PaidPurchases {

using ByTransaction = OrderedMap<std::string, PaidPurchase>;

ByTransaction Read();
void Keep(const std::string& transaction, const PaidPurchase& purchase);
void Forget(const ByTransaction& purchases);

} // namespace PaidPurchases
} // namespace Tallow
