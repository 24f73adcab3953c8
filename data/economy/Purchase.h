#pragma once
#include "data/economy/PaymentService.h"
#include "platform/core/Waits.h"

namespace Tallow {

struct PurchaseResult {
    bool Success = false;
    std::string Reason;
};

/// Buys a product, and ends with the store's answer to that very product, whose content is delivered by
/// then. The purchase goes on when the task is dropped.
inline Task<PurchaseResult> Purchase(IPaymentService& payments, std::string productId) {
    std::optional<PurchaseResult> result;
    const Subscription answers = payments.OnPurchase.Subscribe(
        [&](bool success, const std::string& product, int, const std::string& reason) {
            if (product == productId && !result) result = {success, reason};
        });
    payments.BuyProduct(productId);
    while (!result) co_await NextFrame();
    co_return *result;
}

} // namespace Tallow
