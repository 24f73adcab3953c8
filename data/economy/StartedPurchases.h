#pragma once
#include "data/economy/PackageContent.h"

#include <optional>

namespace Tallow {

/// What a product held when the player agreed to pay for it. The payment may arrive after a restart, at
/// another building's level, or in another town, where the same product holds something else.
struct StartedPurchase {
    std::vector<PackageContent> Content;
    /// What its product line gave on top; older games didn't note that.
    std::optional<std::vector<PackageContent>> Extras;
};
BOOST_DESCRIBE_STRUCT(StartedPurchase, (), (Content, Extras))

/// By product. The same one may be bought again before the store has answered; answers come in order.
namespace StartedPurchases {

void Add(const std::string& productId, const StartedPurchase& purchase);
/// The one that is paid next.
std::optional<StartedPurchase> Find(const std::string& productId);
/// That one is delivered, or else the latest has failed.
void Forget(const std::string& productId, bool isDelivered);
void ForgetAll(const std::string& productId);

} // namespace StartedPurchases
} // namespace Tallow
