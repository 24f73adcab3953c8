/*
 * Checks which differences between two player states make HoldTheSame tell them apart. A table
 * applies one change at a time to one of two new containers and says whether it has to count:
 * possessions and progress do, while things that pass by themselves do not. The pairs after the
 * table cover what it cannot show, namely that the order of the arguments matters and that the
 * same possession can be recorded in two ways.
 */
#include "data/state/Belongings.h"
#include "data/state/UserDataContainer.h"
#include "framework/core/ServerTime.h"
#include "tests/data/BuiltInPacks.h"

#include <gtest/gtest.h>

using namespace Tallow;

TEST(BelongingsTest, WhatHeHasCountsAndWhatAVisitChangesDoesnt) {
    using namespace GamePropertyNames;
    using Town = UserDataContainer;
    // The inner lambda copies name and value, since it is called long after set has returned.
    const auto set = [](const char* name, int value) {
        return [=](Town& town) { town.playerData.SetProperty(name, value); };
    };
    constexpr int Hour = 3600, FirstAchievement = 1, DaysInARow = 12;
    constexpr WorkerInfo Hen{BuildingType::PoultryYard, WorkerType::BonusGenerator},
        Helper{BuildingType::Mill, WorkerType::Support};
    // Taken once, so that all timers in the table are measured from the same second.
    const int now = ServerTime::ToUnixTimeSeconds();
    // The flag says whether the change has to count. Several rows come in pairs around a limit:
    // the kitchen counts from level 2 and not at 1, endless lives count while their end lies ahead
    // and not at now - 1, and a shift begun at now - Hour for one Hour ends at now and is over.
    // Three days in a row at stage 0 count, one day at stage -1 does not.
    const std::tuple<const char*, bool, std::function<void(Town&)>> changes[] = {
        {"a level", true, set(Level, 8)},
        {"gold", true, set(Gold, 8)},
        {"a step in the kitchen", true, set(CookingEventLevel, 2)},
        {"endless lives", true, set(InfinityLivesEnd, now + Hour)},
        {"a bonus", true, [](Town& town) { town.bonusesData.AddBonus(BonusType::Hammer, 1); }},
        {"a charm", true, [](Town& town) { town.bonusesData.AddAmulet(2); }},
        {"boosters", true, [](Town& town) { town.boostersData.AddPackage(1, 1, 0); }},
        {"an hour of boosters", true, [=](Town& town) { town.boostersData.AddPackage(1, 0, Hour); }},
        {"a helper", true, [=](Town& town) { town.workersData.AddTimer({Helper.GetId(), now, Hour}); }},
        {"a helper for good", true, [=](Town& town) { town.workersData.AddWorkerEternal(Helper.GetId()); }},
        {"an order", true, [=](Town& town) { town.workersData.AddTimer({Hen.GetId(), now, Hour}); }},
        {"a look", true, [](Town& town) { town.decorationSkinsData.AddSkin("mill_decoration_1", 1); }},
        {"a purchase", true, [](Town& town) { town.paymentsData.AddTransaction("paid"); }},
        {"a blast for an achievement", true,
         [](Town& town) { town.achievements.UpdateAchievement({FirstAchievement, 1, 0, -1}); }},
        {"three days in a row", true,
         [](Town& town) { town.achievements.UpdateAchievement({DaysInARow, 3, 0, 0}); }},
        {"a daily present", true, [](Town& town) { town.dailyBonusData.GetReward(); }},

        {"lives", false, set(LivesCount, 1)},
        {"endless lives that are over", false, set(InfinityLivesEnd, now - 1)},
        {"a visit to the kitchen", false, set(CookingEventLevel, 1)},
        {"a shift that is over", false,
         [=](Town& town) { town.workersData.AddTimer({Helper.GetId(), now - Hour, Hour}); }},
        {"a day in a row", false,
         [](Town& town) { town.achievements.UpdateAchievement({DaysInARow, 1, 0, -1}); }},
        {"a missed daily present", false, [](Town& town) { town.dailyBonusData.SetSpendDay(-1); }},
    };
    const BuiltInPacks packs;
    for (const auto& [what, counts, change] : changes) {
        // Two new towns for each row, so that no change adds to the one before; only the second is
        // changed.
        Town one, other;
        change(other);
        EXPECT_EQ(HoldTheSame(one, other), !counts) << what;
    }
    // The table puts endless lives into the second town and expects a difference. Here the first
    // has them and the second has none, and the two still count as the same, so swapping the
    // arguments would change the result.
    Town lasting, over;
    set(InfinityLivesEnd, now + Hour)(lasting);
    EXPECT_TRUE(HoldTheSame(lasting, over)) << "endless lives that last longer here";

    Town atWork, done;
    // The order ended at now but is still stored as a timer, while the other town already holds
    // one generator for the same building. Both stand for the same goods.
    atWork.workersData.AddTimer({Hen.GetId(), now - Hour, Hour});
    done.bonusesData.AddGenerator(Hen.ForBuilding, 1, now);
    EXPECT_TRUE(HoldTheSame(atWork, done)) << "a finished order that the other device has noticed";

    Town inTheKitchen, aWeekLater;
    inTheKitchen.cookingEventData.StartEvent(3, 0);
    set(CookingEventLevel, 5)(inTheKitchen);
    // Level 5 belongs to event 3, which the second town has finished, so it is no loss there. Once
    // that town reaches level 2 in event 4, it has something the first lacks.
    aWeekLater.cookingEventData.StartEvent(3, 0);
    aWeekLater.cookingEventData.FinishEvent(3);
    aWeekLater.cookingEventData.StartEvent(4, 0);
    EXPECT_TRUE(HoldTheSame(inTheKitchen, aWeekLater)) << "an event that has ended meanwhile";
    set(CookingEventLevel, 2)(aWeekLater);
    EXPECT_FALSE(HoldTheSame(inTheKitchen, aWeekLater)) << "a step in the next one";
}
