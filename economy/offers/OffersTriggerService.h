#pragma once
#include "economy/offers/OfferService.h"
#include "framework/timers/TimerManager.h"
#include "match3/session/IOfferTriggers.h"

namespace Tallow {

/// Holds the configured triggers against what happens, and each second of the town against the clock.
class OffersTriggerService : public IOfferTriggers, public Trackable, public IDependent {
public:
    void Init(const PaymentConfig& paymentConfig);
    /// `OfferTrigger` tells what each type is to be given.
    void CheckTrigger(OfferTriggerType type, const std::vector<int>& triggerParams = {});
    void CheckStartBundleTriggers(bool success, int level) override;
    void ActivationTimeTriggers();
    void DeactivationTimeTriggers();

private:
    void ApplyPassing(OfferTriggerType type, const std::vector<int>& triggerParams);
    void OnSecondTick();

    Dependency<OfferService> Offers{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<TimerManager> Timers{this};
    std::vector<OfferTrigger> _triggers;
    Subscription _ticks;
};

} // namespace Tallow
