/*
 * Keeps three flags about the player, each with its own lifetime. Init sets the one for a return
 * after days and draws the limit of attempts, Start checks the attempts against that limit, and a
 * purchase sets the payment flag. A win clears the return flag at once, but the payment flag only
 * if ResetPaymentLoyalty was called since the last purchase.
 */
#include "match3/session/LoyaltyFlagsController.h"

#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"

namespace Tallow {

void LoyaltyFlagsController::Init() {
    constexpr int SecondsOfADay = 86400;
    _purchases = PaymentService->OnPurchase.Subscribe(Bind(this, &LoyaltyFlagsController::OnPurchase));
    _levels = EventsBus::Listen<LevelFinishedEvent>(Bind(this, &LoyaltyFlagsController::OnLevelFinished));
    _lastLevelAttempt = Random().Next(LastLevelAttemptMin, LastLevelAttemptMax);

    int before = UserDataContainer->generalData.PrevSessionStartTime();
    // Whole days count: 345599 seconds give 3 and fail, 345600 give 4 and pass. A stored time
    // below 1 leaves the flag false.
    _retentionLoyalty = before >= 1 && (ServerTime::ToUnixTimeSeconds() - before) / SecondsOfADay >= DaysLeft;
    if (_retentionLoyalty) Log().Info("RetentionLoyalty set true");
}

void LoyaltyFlagsController::Start() {
    int attempts = UserDataContainer->playerData.GetProperty(GamePropertyNames::LastLevelAttempt);
    // Reaching the limit isn't enough: with 12 drawn, 12 attempts give false and 13 give true.
    _attemptsLoyalty = _lastLevelAttempt < attempts;
    Log().Info(
        Format("AttemptsLoyalty set {0}, lastLevelAttempt = {1}", _attemptsLoyalty, _lastLevelAttempt));
}

void LoyaltyFlagsController::OnPurchase(bool isSuccess, const std::string&, int, const std::string&) {
    if (!isSuccess) return;
    _paymentLoyalty = true;
    // A new purchase cancels a pending reset, so the next win leaves the flag alone unless
    // ResetPaymentLoyalty is called again.
    _needToResetPaymentLoyalty = false;
    Log().Info("PaymentLoyalty set true");
}

void LoyaltyFlagsController::OnLevelFinished(const LevelFinishedEvent& e) {
    if (e.FinishType != LevelFinishedEvent::Win) return;
    _retentionLoyalty = false;
    Log().Info("RetentionLoyalty false");
    if (!std::exchange(_needToResetPaymentLoyalty, false)) return;
    _paymentLoyalty = false;
    Log().Info("PaymentLoyalty false");
}

} // namespace Tallow
