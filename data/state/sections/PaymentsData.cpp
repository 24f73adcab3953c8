/*
 * Keeps started purchases by package id and the server's payments by order id. The payments stay
 * out of the class description, and each InsertAll replaces them as a whole.
 */
#include "data/state/sections/PaymentsData.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void PaymentsData::AddStartedTransaction(int packageId) {
    if (startedTransactions.TryAdd(packageId, 0)) Invalidate();
}

void PaymentsData::RemovedStartedTransaction(int packageId) {
    if (startedTransactions.erase(packageId)) Invalidate();
}

void PaymentsData::InsertAll(const std::vector<PaymentData>& payments) {
    OrderedMap<std::string, PaymentData> byOrder;
    // Of two payments with one order id the first stays.
    for (const PaymentData& payment : payments)
        if (!byOrder.TryAdd(payment.order_id, payment))
            Log().Info("Two payments of order " + payment.order_id);
    Store(_payments, byOrder);
}

int PaymentsData::CountPurchased() const {
    if (_payments) return int(_payments->size());
    Log().Error("payments == null");
    return 0;
}

void PaymentsData::Clear(bool oblivion) {
    // An empty map rather than none, for which CountPurchased would log an error.
    _payments.emplace();
    UserData::Clear(oblivion);
}

} // namespace Tallow
