#pragma once
#include "data/economy/PackageContent.h"
#include "platform/core/Delegate.h"
#include "platform/core/Task.h"

namespace Tallow {

class IOpenWindowCommand;

/// The way to the bank and the offers, from wherever gold runs out. This one has neither.
class IMonetizationService {
public:
    virtual ~IMonetizationService() = default;

    virtual void Initialize() {}
    /// Whether something was bought since the bank last opened.
    virtual bool IsMakeTransaction() const { return false; }
    /// Whether the player ever bought anything.
    virtual bool IsHavePurchased() const { return false; }

    /// The bank, or the start bundle while both of its offers run. `source` is the place for the analytics.
    virtual void ShowBankWindow(IOpenWindowCommand&, std::string source) {}
    /// The bank, whatever offers run.
    virtual void ShowBankWindowNew(IOpenWindowCommand&, std::string source) {}
    /// The same, until it has closed.
    virtual Task<> ShowBankWindowAwaitable(IOpenWindowCommand&, std::string source) { co_return; }

    /// The offers that come by the clock.
    virtual void ActivationTriggers() {}
    virtual void DeactivationTriggers() {}
    virtual int GetCountContentFromPackage(const std::string& bundleId, ContentType type) const { return 0; }
};

/// The discount on a player's first purchase, as far as the HUD shows it. This one never runs.
class IFirstPaymentDiscount {
public:
    virtual ~IFirstPaymentDiscount() = default;

    virtual bool IsActiveDiscount() const { return false; }
    /// In seconds since 1970.
    virtual int EndTimeDiscount() const { return 0; }

    Event<> OnCompleteDiscount;
};

} // namespace Tallow
