#pragma once
#include "data/economy/PaymentService.h"
#include "data/state/UserDataContainer.h"
#include "match3/session/LevelEvents.h"

namespace Tallow {

/// Knows whether the player deserves a faster rainbow meter: he has paid, is back after days, or is stuck on
/// a level. It lasts as long as the game runs, and nothing of it is saved.
class LoyaltyFlagsController : public Trackable, public IDependent {
public:
    static constexpr int DaysLeft = 4, LastLevelAttemptMin = 10, LastLevelAttemptMax = 20;

    /// Once, when the player's state is loaded.
    void Init();
    /// At the start of each level.
    void Start();
    /// The level that begins now has profited from the last purchase: that ends with the next win.
    void ResetPaymentLoyalty() { _needToResetPaymentLoyalty = true; }

    bool PaymentLoyalty() const { return _paymentLoyalty; }
    bool RetentionLoyalty() const { return _retentionLoyalty; }
    bool AttemptsLoyalty() const { return _attemptsLoyalty; }

private:
    void OnPurchase(bool isSuccess, const std::string&, int, const std::string&);
    void OnLevelFinished(const LevelFinishedEvent& e);

    Dependency<IPaymentService> PaymentService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Subscription _purchases, _levels;
    int _lastLevelAttempt = LastLevelAttemptMax; // more attempts than these count as stuck
    bool _paymentLoyalty = false, _retentionLoyalty = false, _attemptsLoyalty = false;
    bool _needToResetPaymentLoyalty = false;
};

} // namespace Tallow
