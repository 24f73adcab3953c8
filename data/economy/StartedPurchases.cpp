#include "data/economy/StartedPurchases.h"

#include "platform/core/Preferences.h"

namespace Tallow::StartedPurchases {
namespace {

using Queue = std::vector<StartedPurchase>;

std::string QueueKey(const std::string& productId) { return "StartedPurchases." + productId; }
/// Where older games kept the content of one purchase.
std::string OlderKey(const std::string& productId) { return "StartedPurchase." + productId; }

Queue Read(const std::string& productId) {
    Queue purchases;
    Guarded("The started purchases", [&] {
        if (const std::string text = Preferences::GetString(QueueKey(productId)); !text.empty())
            purchases = FromJson<Queue>(text);
        else if (const std::string older = Preferences::GetString(OlderKey(productId)); !older.empty())
            purchases = {{FromJson<std::vector<PackageContent>>(older), {}}};
    });
    return purchases;
}

void Write(const std::string& productId, const Queue& purchases) {
    ForgetAll(productId);
    if (!purchases.empty()) Preferences::SetString(QueueKey(productId), ToJson(purchases));
}

} // namespace

void Add(const std::string& productId, const StartedPurchase& purchase) {
    Queue purchases = Read(productId);
    purchases.push_back(purchase);
    Write(productId, purchases);
}

std::optional<StartedPurchase> Find(const std::string& productId) {
    const Queue purchases = Read(productId);
    return purchases.empty() ? std::nullopt : std::optional(purchases.front());
}

void Forget(const std::string& productId, bool isDelivered) {
    Queue purchases = Read(productId);
    if (purchases.empty()) return;
    purchases.erase(isDelivered ? purchases.begin() : purchases.end() - 1);
    Write(productId, purchases);
}

void ForgetAll(const std::string& productId) {
    Preferences::DeleteKey(QueueKey(productId));
    Preferences::DeleteKey(OlderKey(productId));
}

} // namespace Tallow::StartedPurchases
