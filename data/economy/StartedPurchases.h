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

/// The last few of each product. An answer of the store is taken for that to the latest: an earlier one may
/// be pending for days, or was given up while the game was closed.
namespace StartedPurchases {

void Add(const std::string& productId, const StartedPurchase& purchase);
/// The latest.
std::optional<StartedPurchase> Find(const std::string& productId);
/// The latest is delivered, or has failed.
void Forget(const std::string& productId);

} // namespace StartedPurchases
} // namespace Tallow
