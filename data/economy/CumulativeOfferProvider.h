#pragma once
#include "data/config/packs/CumulativeOfferConfig.h"
#include "data/economy/FillingOfferProvider.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/StoryEnd.h"
#include "framework/timers/TimerManager.h"

namespace Tallow {

/// The coupon book: won hard levels give coupons, and a full book offers its package for a limited time.
/// Bought or run out, it sleeps, and begins anew at a hard level.
class CumulativeOfferProvider : public FillingOfferProvider {
public:
    CumulativeOfferProvider();
    void OnInjected() override;

    int CouponsCount() const { return Config().couponsCount; }
    int TimeLimit() const { return Config().timeLimit; }
    int EventInterval() const { return Config().eventInterval; }
    CumulativeOfferData& Saved() const { return UserData->cumulativeOfferData; }
    CumulativeOfferStatus Status() const { return Saved().CumulativeOfferStatus(); }
    /// Seconds for which a complete offer can still be bought.
    int TimeLeft() const;

    bool CanEventWorkOnLevel() const;
    bool OfferInProgress() const;
    /// It isn't full, and there is no level left that could fill it.
    bool IsStuck() const { return Status() == CumulativeOfferStatus::InProgress && StoryEnd->IsReached(); }
    /// What a win of the current level would give: none, one or two.
    int CouponsAtStake() const;
    /// It waits, and the player has come to a hard level that is late enough.
    bool CanActivate() const;
    /// It begins, or has begun, and the player hasn't seen it yet.
    bool IsNew() const;

    /// At each visit of the town: lets it run out, or wake.
    void UpdateCumulativeOfferParams();
    void TryToActivateEvent();
    /// After a win. The caller saves.
    void UpdateCouponsCount();
    void UpdateCouponsCountWithCheat(int count) { AddCoupons(count); }
    /// The full book is put on sale.
    void StartTimeLimit();
    void FallAsleep();

private:
    static CumulativeOfferConfig Config();
    void AddCoupons(int count);
    void ExpireIfOver();
    void OnBought() override { FallAsleep(); }

    Dependency<CurrentLevelInfoContainer> LevelInfo{this};
    Dependency<Tallow::StoryEnd> StoryEnd{this};
    Dependency<TimerManager> Timers{this};
    Subscription _ticks;
};

} // namespace Tallow
