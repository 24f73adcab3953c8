#pragma once
#include "economy/discount/FirstPaymentDiscountController.h"
#include "economy/offers/OffersTriggerService.h"

namespace Tallow {

/// The one way into the bank, and the start of the offers' services.
class MonetizationService : public IMonetizationService, public IDependent {
public:
    void Initialize() override;
    bool IsMakeTransaction() const override { return _isMakeTransaction; }
    bool IsHavePurchased() const override { return Discount->IsHavePurchased(); }

    void ShowBankWindow(IOpenWindowCommand& open, std::string source) override;
    void ShowBankWindowNew(IOpenWindowCommand& open, std::string source) override;
    Task<> ShowBankWindowAwaitable(IOpenWindowCommand& open, std::string source) override;

    void ActivationTriggers() override { TriggerService->ActivationTimeTriggers(); }
    void DeactivationTriggers() override { TriggerService->DeactivationTimeTriggers(); }
    int GetCountContentFromPackage(const std::string& bundleId, ContentType type) const override;

private:
    /// Beside the offers, which the bank shows too.
    bool IsSoldInBank(int package) const;
    std::vector<Package> PackagesOf(const std::vector<int>& ids) const;

    Dependency<IPaymentService> Payments{this};
    Dependency<OfferService> Offers{this};
    Dependency<OffersTriggerService> TriggerService{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<PackageContents> Contents{this};
    Dependency<FirstPaymentDiscountController> Discount{this};
    std::shared_ptr<const PaymentConfig> _paymentConfig;
    bool _isMakeTransaction = false;
    std::set<std::string> _askedInBank; // products that the store may still answer for, long after it closed
    Subscription _clicks, _purchases;
    TaskScope _windows; // each of these waits ends with its scene
};

} // namespace Tallow
