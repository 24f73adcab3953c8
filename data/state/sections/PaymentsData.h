#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// A payment as the server knows it.
struct PaymentData {
    std::string order_id, bundle_id;
    float price = 0;
    int payment_time = 0;
};
BOOST_DESCRIBE_STRUCT(PaymentData, (), (order_id, bundle_id, price, payment_time))

/// The purchases that were started and delivered.
class PaymentsData : public UserData<PaymentsData> {
public:
    /// Written with the next change: the end of the started purchase.
    void AddTransaction(const std::string& transactionId) { ++transactions[transactionId]; }
    bool Contains(const std::string& transactionId) const { return transactions.contains(transactionId); }
    void AddStartedTransaction(int packageId);
    void RemovedStartedTransaction(int packageId);
    bool ContainsStartedTransactionId(int packageId) const { return startedTransactions.contains(packageId); }

    /// Replaces the payments known from the server.
    void InsertAll(const std::vector<PaymentData>& payments);
    int CountPurchased() const;
    void Clear(bool oblivion) override;

private:
    OrderedMap<std::string, int> transactions;
    OrderedMap<int, int> startedTransactions;
    std::optional<OrderedMap<std::string, PaymentData>> _payments; // none before the server has answered
    BOOST_DESCRIBE_CLASS(PaymentsData, (), (), (), (transactions, startedTransactions))
};

} // namespace Tallow
