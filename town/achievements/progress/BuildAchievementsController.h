#pragma once
#include "analytics/events/MilestoneEventsProviders.h"
#include "framework/timers/TimerManager.h"
#include "town/achievements/progress/Conditionals.h"
#include "town/achievements/progress/UnwatchedAchievementsContainer.h"

namespace Tallow {

/// Adds to an achievement. A stage that this reaches is noted for the town, and told to the analytics.
class AchievementsProgressIncrementer : public IDependent {
public:
    void Increment(int id, int count);

private:
    Dependency<AchievementsDataContainer> Definitions{this};
    Dependency<AchievementsProgressContainer> Progress{this};
    Dependency<UnwatchedAchievementsContainer> Unwatched{this};
    Dependency<AppsFlyerEventsProvider> Attribution{this};
    Dependency<FacebookAnalyticsEventsProvider> Social{this};
};

/// Offers all that the player does to every achievement. One with an unknown condition is left out.
class BuildAchievementsController : public IAchievementsLog, public IDependent {
public:
    /// Once a run, with the player's state loaded: counts the gold that he spends from now on.
    void BeginSession();
    /// From now on, counts each day on which the game is open. Not before the town: until then, the server
    /// may still put the clock right.
    void CountDays();

    void LogLevelCompleteGameAchievement(const LevelCompleteAchievementData& data) override { Offer(data); }
    void LogFailLevelAchievement(const FailLevelAchievementData& data) override { Offer(data); }
    void LogRemovedColorsAchievement(const RemovedColorsAchievementData& data) override { Offer(data); }
    void LogRemovedSlotsAchievement(const RemovedSlotsAchievementData& data) override { Offer(data); }
    void LogRemovedCellsAchievement(const RemovedCellsAchievementData& data) override { Offer(data); }
    void LogUsedBonusesAchievement(const UsedBonusesAchievementData& data) override { Offer(data); }
    void LogCreatedCombinationAchievement(const CreatedCombinationsAchievementData& data) override {
        Offer(data);
    }
    void LogRetentionAchivement(const CheckSessionAchievementData& data) { Offer(data); }
    void LogSpendMoneyAchievement(int gold) { Offer(SpendMoneyAchievementData{gold}); }
    void LogOrderBonusAchivement(BuildingType building, int count) {
        Offer(BuildBonusAchivementData{building, count});
    }

private:
    void CountDay();
    void Offer(const ConditionalAchievementData& record);
    void OfferTo(const AchievementData& achievement, const ConditionalAchievementData& record);

    Dependency<AchievementsDataContainer> Definitions{this};
    Dependency<AchievementsProgressContainer> Progress{this};
    Dependency<AchievementsProgressIncrementer> Incrementer{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<TimerManager> Timers{this};
    Subscription _spendings, _days;
};

} // namespace Tallow
