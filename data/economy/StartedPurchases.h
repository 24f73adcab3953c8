#pragma once
#include "data/economy/PackageContent.h"

#include <optional>

namespace Tallow {

/// What a product held when the player agreed to pay for it. The payment may arrive after a restart, or in
/// another town, where the same package holds something else.
namespace StartedPurchases {

using Content = std::vector<PackageContent>;

void Note(const std::string& productId, const Content& content);
std::optional<Content> Find(const std::string& productId);
void Forget(const std::string& productId);

} // namespace StartedPurchases
} // namespace Tallow
