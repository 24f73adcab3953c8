#pragma once
#include "economy/offers/OfferService.h"
#include "ui/IMonetizationService.h"

namespace Tallow {

/// The lower prices that a player is offered once, if he has never bought anything. They end for good with
/// their time, or with any purchase in the bank.
class FirstPaymentDiscountController : public IFirstPaymentDiscount, public IDependent {
public:
    void Initialize(std::shared_ptr<const PaymentConfig> paymentConfig) {
        _paymentConfig = std::move(paymentConfig);
    }

    bool IsHavePurchased() const;
    bool IsCanActivateDiscount() const;
    bool IsActiveDiscount() const override { return UserData->offers.ActiveDiscount(); }
    bool IsEndedDiscount() const { return UserData->offers.CompleteDiscount(); }
    int EndTimeDiscount() const override { return UserData->offers.EndTimeDiscount(); }

    void ActivateDiscount();
    void CompleteDiscount();
    void CompleteIfTimeIsUp();

private:
    Dependency<UserDataContainer> UserData{this};
    Dependency<OfferService> Offers{this};
    std::shared_ptr<const PaymentConfig> _paymentConfig;
};

} // namespace Tallow
