/*
 * Stores the paid purchases as one JSON text under a single preferences key. Keep and Forget read
 * the whole map, change it and write it back with an immediate save.
 */
#include "data/economy/PaidPurchases.h"

#include "platform/core/Preferences.h"

namespace Tallow::PaidPurchases {
namespace {

constexpr const char* PaidKey = "PaidPurchases";

void Write(const ByTransaction& purchases) {
    if (purchases.empty())
        Preferences::DeleteKey(PaidKey);
    else
        Preferences::SetString(PaidKey, ToJson(purchases));
    Preferences::Save();
}

} // namespace

ByTransaction Read() {
    ByTransaction purchases;
    const std::string text = Preferences::GetString(PaidKey);
    // The map is assigned only after parsing has succeeded, so an unreadable text gives an empty
    // map and not half of one.
    if (!text.empty()) Guarded("The paid purchases", [&] { purchases = FromJson<ByTransaction>(text); });
    return purchases;
}

void Keep(const std::string& transaction, const PaidPurchase& purchase) {
    ByTransaction purchases = Read();
    // One entry for each transaction: keeping it again replaces the earlier purchase.
    purchases[transaction] = purchase;
    Write(purchases);
}

void Forget(const ByTransaction& forgotten) {
    if (forgotten.empty()) return;
    ByTransaction purchases = Read();
    for (const auto& [transaction, purchase] : forgotten) purchases.erase(transaction);
    Write(purchases);
}

} // namespace Tallow::PaidPurchases
