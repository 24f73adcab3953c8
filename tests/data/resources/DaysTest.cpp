/*
 * Checks how a player's level is turned into days, level folders, awards and the growth of the
 * home. The fixture loads a small calendar into DaysDataContainer and registers a map whose level
 * the tests set. NewDayTracker and HomeLevelsProfile then work out the day and the home from it.
 * The days and the home are shared instances, so the constructor sets up their data for each test.
 */
#include "data/config/packs/HomeData.h"
#include "data/resources/HomeLevelsProfile.h"
#include "framework/container/Container.h"
#include "tests/data/BuiltInPacks.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

/// Days that begin at the levels 20 and 45 and 60; the home grows on the days 1 and 3, and would on one that
/// never comes.
class DaysTest : public testing::Test {
protected:
    struct Map : IMapProgression {
        int Level = 1;
        int GetCurrentLevel() const override { return Level; }
        // Fixed, so that NewDayOnThisLevel varies with the level alone.
        bool IsNewLevelOpened() const override { return true; }
    };
    DaysTest() {
        // The data must be set before days->Init.
        DataHolder::Instance().SetData(
            DaysData{{{20, {{ContentType::Gold, 50}, {ContentType::InfinityLives, 600, 0, 600}}},
                      {45, {}},
                      {60, {{}}}}});
        DataHolder::Instance().SetData(HomeData{{1, 3, 9}});
        days->Init();
        services.RegisterInstance<IMapProgression>(map);
        services.RegisterSingletonDependentInstance<DaysDataContainer>(days);
        services.RegisterSingleton<UserDataContainer>();
        services.RegisterSingleton<NewDayTracker>();
        services.RegisterSingletonDependentInstance<HomeLevelsProfile>(home);
    }

    // Declared first, so it is made before the members below and destroyed after them.
    BuiltInPacks packs;
    Container services;
    std::shared_ptr<Map> map = std::make_shared<Map>();
    std::shared_ptr<DaysDataContainer> days = DaysDataContainer::Instance();
    std::shared_ptr<HomeLevelsProfile> home = HomeLevelsProfile::Instance();
};

TEST_F(DaysTest, NameTheFoldersOfTheLevels) {
    // A range includes the level at which the next day begins: 20 still belongs to the first
    // folder and 21 opens the second. Levels after the last day, such as 61, have no range.
    for (auto [level, folder] :
         {std::pair(1, "00000_00020"), {20, "00000_00020"}, {21, "00021_00045"}, {61, "uncategorized"}})
        EXPECT_EQ(days->GetRange(level), folder) << level;
}

TEST_F(DaysTest, BringAnAwardWhenTheyBegin) {
    auto award = days->GetNewDayAward(20);
    ASSERT_EQ(award.Awards.size(), 2u);
    EXPECT_FALSE(award.Awards[0].IsInfinity);
    EXPECT_TRUE(award.Awards[1].IsInfinity);
    // An award exists just for the exact level at which a day begins, so 21 fails although it lies
    // within a day.
    EXPECT_THROW(days->GetNewDayAward(21), NotFoundError);
    EXPECT_THROW(days->GetNewDayAward(45), NotFoundError) << "a day without a present is a fault of the data";
}

TEST_F(DaysTest, PassWithTheLevelsAndTheHomeGrows) {
    struct Case {
        int level, day;
        bool isNewDay;
        float dayProgress;
        int home;
        bool canUpgrade;
        float homeProgress;
    };
    // Level 10 is halfway to 20, so half of day 0 has passed. The home's progress is counted in
    // days, not levels: at 45 it is day 2, halfway between the growths on 1 and 3, where levels
    // would give 25 of 40. At 60 the home has had its last growth, so its progress is full.
    for (const Case& c : {Case{10, 0, false, 0.5f, 0, false, 0.5f}, Case{20, 1, true, 0, 1, true, 0},
                          Case{45, 2, true, 0, 1, false, 0.5f}, Case{60, 3, false, 0, 2, false, 1}}) {
        // The level is set first, as Init and OnMapLoaded work out the day and the home from it
        // and must be run again after each change.
        map->Level = c.level;
        auto tracker = services.Resolve<NewDayTracker>();
        tracker->Init();
        services.Resolve<HomeLevelsProfile>()->OnMapLoaded();
        EXPECT_EQ(tracker->Day(), c.day) << c.level;
        EXPECT_EQ(tracker->NewDayOnThisLevel(), c.isNewDay) << c.level;
        EXPECT_FLOAT_EQ(tracker->DayProgress(), c.dayProgress) << c.level;
        EXPECT_EQ(home->HomeLevel(), c.home) << c.level;
        EXPECT_EQ(home->CanUpgradeHome(), c.canUpgrade) << c.level;
        EXPECT_FLOAT_EQ(home->HomeLevelUpProgress(), c.homeProgress) << c.level;
    }
}

} // namespace
