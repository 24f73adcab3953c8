/*
 * Tests the sections of the player state one at a time, mostly without a container or a store.
 * Each test fills a section by its own methods or from JSON, moves the stepped clock where time
 * matters, and reads the result back. Many cases sit right on a limit, one second or one cent to
 * either side, because that is where a changed comparison would show.
 */
#include "data/state/UserDataContainer.h"
#include "framework/core/ServerTime.h"
#include "platform/core/Clock.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

class SectionsTest : public testing::Test {
protected:
    // From here the time moves when a test passes it, so limits can be checked to the second.
    SectionsTest() { Clock::UseSteps(); }
    static int Now() { return ServerTime::ToUnixTimeSeconds(); }
};

TEST_F(SectionsTest, ThePaymentTierFollowsThePrices) {
    struct Case {
        int package;
        std::vector<float> prices;
        int tier;
    };
    // For package 1 a price of 2 leaves tier 0, more than 2 gives tier 1 and 30 gives tier 2,
    // which a later 0.99 does not lower. Three purchases of 1.99 reach tier 1, two do not.
    // Packages 7 and 21 stay at 0 for 4.99, and 8 does for three small ones, yet 21 at 30 still
    // gives 2. The first entry names Case because the list's type is deduced from it.
    for (const Case& c : {Case{1, {2}, 0},
                          {1, {2.01f}, 1},
                          {1, {29.9f}, 1},
                          {1, {30, 0.99f}, 2},
                          {1, {1.99f, 1.99f}, 0},
                          {1, {1.99f, 1.99f, 1.99f}, 1},
                          {7, {4.99f}, 0},
                          {8, {1, 1, 1}, 0},
                          {21, {4.99f}, 0},
                          {21, {30}, 2}}) {
        AnalyticsData analytics;
        for (float price : c.prices) analytics.UpdatePaymentTir({.Id = c.package, .Price = price});
        // The tier is read after this call, so it also has to survive Clear(false).
        analytics.Clear(false);
        EXPECT_EQ(analytics.PaymentTir(), c.tier) << c.package << " at " << ToJson(c.prices);
    }
}

TEST_F(SectionsTest, SessionsAndDaysAreCountedBySeconds) {
    GeneralData general;
    general.CreateData();
    general.UpdateData(1);
    general.SetCurrentLanguage(SystemLanguage::German);
    // One second short of 86,400, so still the first day; the next second begins the second.
    Clock::Pass(86399);
    EXPECT_EQ(general.GetDayInGame(), 1);
    Clock::Pass(1);
    EXPECT_EQ(general.GetDayInGame(), 2);
    // A week is 604,800 seconds. A player away for one second less is still active, and at the
    // full week no longer.
    for (auto [away, isActive] : {std::pair(604799, true), {604800, false}}) {
        general.UpdateData(1);
        Clock::Pass(away);
        general.UpdateData(1);
        EXPECT_EQ(general.IsActiveUser(), isActive) << away;
    }
    EXPECT_EQ(general.CurrentLanguage(), SystemLanguage::German) << "only the first session forgets it";
}

TEST_F(SectionsTest, NumbersThatNoGameWroteBreakNoSession) {
    // With these extremes a plain subtraction or a plain + 1 would overflow. The largest start
    // time lies ahead and counts as active on day 1, the smallest as long ago, and a session
    // counter at the maximum must not turn negative.
    for (int number : {std::numeric_limits<int>::min(), std::numeric_limits<int>::max()}) {
        const std::string text = std::to_string(number);
        GeneralData general;
        general.FromJson(R"({"RegistrationTime": )" + text + R"(, "StartSessionTime": )" + text + "}");
        general.UpdateData(1);
        EXPECT_EQ(general.IsActiveUser(), number > 0);
        EXPECT_EQ(general.GetDayInGame() > 1, number < 0);
        NotificationsData notifications;
        notifications.FromJson(R"({"_sessionCounter": )" + text + "}");
        notifications.UpdateData();
        EXPECT_EQ(notifications.SessionCounter() > 0, number > 0);
    }
}

TEST_F(SectionsTest, UnlimitedBoosterTimeAddsUpWhileItRuns) {
    BoosterData boosters;
    int start = Now();
    boosters.AddPackage(1, 1, 3600);
    Clock::Pass(600);
    boosters.AddPackage(1, 0, 3600);
    // The second hour is added to the running end, not to the present: 3,600 + 3,600 from the
    // start, where counting from now would give 600 + 3,600 = 4,200.
    EXPECT_EQ(boosters.GetBoosterTimer(1), start + 7200);
    Clock::Pass(6600);
    EXPECT_FALSE(boosters.IsBoosterInfinite(1));
    EXPECT_EQ(boosters.GetBoosterTimer(1), 0);
    // Three are in stock, two from the start and one from the first package. The failed try for
    // four takes nothing, so three can still be used.
    EXPECT_FALSE(boosters.TryUsePackage(1, 4));
    EXPECT_TRUE(boosters.TryUsePackage(1, 3));
}

TEST_F(SectionsTest, ABuildingsBonusIsStoredUnderItsBuilding) {
    BonusData bonuses;
    bonuses.AddBonusWithRealId(int(BonusType::Basket), 2);
    bonuses.AddBonus(BuildingType::Gardenbed, 1);
    bonuses.AddBonusWithRealId(int(BonusType::Hammer), 1);
    bonuses.AddGenerator(BuildingType::Mill, 3, 10);
    bonuses.RemoveGenerator(BuildingType::Mill);
    // Removing the generator clears its count, so this leaves 2 and not 5, with the new time 20.
    bonuses.AddGenerator(BuildingType::Mill, 2, 20);
    EXPECT_TRUE(bonuses.TryUseBonus(BonusType::Basket, 1));
    EXPECT_FALSE(bonuses.TryUseBonus(BonusType::Broom, 1));
    EXPECT_THROW(bonuses.GetBonusCount(BonusType(42)), ArgumentError);
    // The basket's count is 2 + 1 for its building - 1 used = 2. Neither the failed use nor the
    // call that threw leaves an entry behind.
    EXPECT_EQ(bonuses.ToJson(), R"({"unlockedBonuses":{"2":1},"bonuses":{"2":2,"100":1},)"
                                R"("generators":{"8":{"EndTime":20,"Count":2}},"amulets":{}})");
}

TEST_F(SectionsTest, ATextOfAnOlderVersionGetsWhatItLacksAndIsSavedAgain) {
    BoosterData boosters;
    // A null section counts as missing and gets its starting stock. NeedSave then asks for a save,
    // and the text written afterwards loads without asking again.
    boosters.FromJson(R"({"boosters": null, "boosterTimers": {}, "unknown": 1})");
    EXPECT_EQ(boosters.GetCountPackages(PackageType::Rainbow), 2);
    EXPECT_TRUE(boosters.NeedSave());
    BoosterData whole;
    whole.FromJson(boosters.ToJson());
    EXPECT_FALSE(whole.NeedSave());
}

TEST_F(SectionsTest, TheSumOfPurchasesLosesNoCent) {
    OffersData offers;
    for (int i = 0; i < 100; ++i) offers.SetPurchasesSum(offers.PurchasesSum() + 4.99f);
    // The comparison is exact: 100 times 4.99 is 499, which repeated float addition would miss by
    // rounding errors.
    EXPECT_EQ(offers.PurchasesSum(), 499);
}

TEST_F(SectionsTest, TheVaultKeepsACountUntilItWasShown) {
    CashVaultData vault;
    vault.SetCashedIconCoinsCount(10);
    // The 10 has not been collected yet, so this 20 is dropped; after CollectIconCoins the same
    // call is accepted.
    vault.SetCashedIconCoinsCount(20);
    EXPECT_EQ(vault.CashedIconCoinsCount(), 10);
    EXPECT_FALSE(vault.IconCoinsCollected());
    vault.CollectIconCoins(true);
    vault.SetCashedIconCoinsCount(20);
    EXPECT_EQ(vault.CashedIconCoinsCount(), 20);
}

TEST_F(SectionsTest, AchievementsAddUpAndAnAwardCountsOnce) {
    AchievementsData achievements;
    achievements.UpdateAchievement({.Id = 1, .Value = 3, .CurrentStage = 2});
    // Values add up, 3 + 4 = 7, but the stage only rises: the lower 1 leaves it at 2.
    achievements.UpdateAchievement({.Id = 1, .Value = 4, .CurrentStage = 1});
    for (int i = 0; i < 2; ++i) achievements.AddAchievementAward(1, {10, 0});
    EXPECT_EQ(ToJson(achievements.Achievements().at(1)),
              R"({"Id":1,"Value":7,"AwardsGot":2,"CurrentStage":2})");
    EXPECT_EQ(achievements.RewardCounter(), 1);
}

TEST_F(SectionsTest, AWorkerWorksUntilHisLastSecond) {
    WorkersData workers;
    workers.AddTimer({501, Now(), 1});
    EXPECT_TRUE(workers.IsActiveWorker(501));
    // The end second no longer belongs to the shift: begun at Now() for 1 second, it is over at
    // Now() + 1.
    Clock::Pass(1);
    EXPECT_FALSE(workers.IsActiveWorker(501));
    EXPECT_EQ(WorkersDataHelper::GetBonusFromWorkerId(501), int(BonusType::Rooster));
}

TEST_F(SectionsTest, ACookingEventFinishesTheOneItStoodFor) {
    CookingEventData cooking;
    cooking.StartEvent(5, 7);
    cooking.StartEvent(5, 9); // known already
    cooking.StartEvent(4, 0);
    // Event 5 was started with 7 beside it, so finishing 5 finishes 7 as well. The 9 was never
    // taken over, and 4 is the one still open.
    cooking.FinishEvent(5);
    EXPECT_TRUE(cooking.IsFinished(5) && cooking.IsFinished(7));
    EXPECT_FALSE(cooking.IsStarted(9));
    EXPECT_EQ(cooking.GetLastUnfinishedEvent(), 4);
}

TEST_F(SectionsTest, AGroupEventThatCannotBeReadIsNone) {
    GroupEventData group;
    // The object is a JSON text inside a string, so the outer text parses although the inner one
    // is cut off. That costs the object alone, and the count beside it stays.
    group.FromJson(R"({"_currentCount": 3, "_groupEventObject": "{\"last\": "})");
    EXPECT_FALSE(group.GroupEventObject());
    EXPECT_EQ(group.CurrentCount(), 3);
}

} // namespace
