/*
 * Keeps a short list of started purchases for each product in Preferences, as JSON with the latest
 * at the end. Add, Find and Forget each read the stored list anew, so nothing is held in memory
 * between calls.
 */
#include "data/economy/StartedPurchases.h"

#include "platform/core/Preferences.h"

namespace Tallow::StartedPurchases {
namespace {

using List = std::vector<StartedPurchase>;
constexpr size_t Kept = 5; // what ends while the game is closed is never answered

std::string Key(const std::string& productId) { return "StartedPurchases." + productId; }
/// Where older games kept the content of one purchase.
std::string OlderKey(const std::string& productId) { return "StartedPurchase." + productId; }

// The older key counts only while the new one is empty, and gives a list of one without Extras.
// Text that can't be read gives an empty list.
List Read(const std::string& productId) {
    List purchases;
    Guarded("The started purchases", [&] {
        if (const std::string text = Preferences::GetString(Key(productId)); !text.empty())
            purchases = FromJson<List>(text);
        else if (const std::string older = Preferences::GetString(OlderKey(productId)); !older.empty())
            purchases = {{FromJson<std::vector<PackageContent>>(older), {}}};
    });
    return purchases;
}

void Write(const std::string& productId, const List& purchases) {
    // Read has already taken the older content into the list, so the old key must go, or a
    // forgotten purchase would come back.
    Preferences::DeleteKey(OlderKey(productId));
    if (purchases.empty())
        Preferences::DeleteKey(Key(productId));
    else
        Preferences::SetString(Key(productId), ToJson(purchases));
}

} // namespace

void Add(const std::string& productId, const StartedPurchase& purchase) {
    List purchases = Read(productId);
    // Added at the end, so the oldest is dropped first: with five kept, a sixth pushes out the
    // first.
    purchases.push_back(purchase);
    while (purchases.size() > Kept) purchases.erase(purchases.begin());
    Write(productId, purchases);
}

std::optional<StartedPurchase> Find(const std::string& productId) {
    const List purchases = Read(productId);
    return purchases.empty() ? std::nullopt : std::optional(purchases.back());
}

void Forget(const std::string& productId) {
    List purchases = Read(productId);
    if (purchases.empty()) return;
    purchases.pop_back();
    Write(productId, purchases);
}

} // namespace Tallow::StartedPurchases
