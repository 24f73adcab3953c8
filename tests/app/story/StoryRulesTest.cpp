/*
 * Holds the game's story data against rules that no compiler can check: that events have the data
 * they need, that promised builds take place, that pictures and templates exist, that levels are
 * neither empty nor crowded, and that the gold suffices. The fixture opens a town so that the
 * containers can be asked, and its helpers answer questions about a single level. Most tests walk
 * the levels in order and carry what they have learned from one to the next, so a rule may span
 * many levels. A failure usually points at a story or config file, not at code.
 */
#include <ranges>

#include "data/config/DataHolder.h"
#include "data/config/packs/AmuletPricesConfig.h"
#include "data/config/packs/HomeData.h"
#include "data/config/packs/LockersDialoguesData.h"
#include "data/config/packs/NewDayDialoguesData.h"
#include "data/economy/SpecialRewardUtils.h"
#include "data/resources/DaysDataContainer.h"
#include "data/resources/DecorSkinsContainer.h"
#include "data/story/DataFields.h"
#include "data/story/LevelBuilding.h"
#include "data/story/LevelEventsGetter.h"
#include "data/story/SavedLevelData.h"
#include "data/town/BuildingsContainer.h"
#include "match3/session/start/LevelReward.h"
#include "platform/scene/Template.h"
#include "tests/app/PlayTest.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "town/map/roads/RoadsSwitchingController.h"

namespace Tallow {

/// The rules of docs/story.md, held against the game's story files.
struct StoryRulesTest : PlayTest {
    // A town is opened for each test, because the rules read containers that are reached through
    // it.
    void SetUp() override { OpenTown(3); }

    /// The stage that is seen when that level is newly opened; -1 for none.
    static int StageAtRestore(BuildingType type, int level) {
        // A save numbered with the level itself is a build still to be shown, so one stage is
        // taken off. With a save of stage 2 at level 10, the answer is 1 at level 10 and 2 from
        // level 11 on. The last match in the config's order wins.
        int stage = -1;
        for (const auto& [number, changes] : *DataHolder::Instance().TryGetData<SavedLevelsConfig>())
            for (const BuildingSave& building : changes.Buildings)
                if (building.Type == type && ParseInt(number) <= level)
                    stage = building.Level - (ParseInt(number) == level ? 1 : 0);
        return stage;
    }

    // The end of iota is left out, hence the added 1 that brings in the last level.
    static auto Levels() { return std::views::iota(1, LevelEventDatasContainer::LastLevel() + 1); }
    static BuildingType BuildingOf(int level) { return LevelBuilding::OpeningOf(level).BuildingType; }

    static std::vector<LevelEventData> EventsOf(int level, const std::set<LevelEventType>& types) {
        // Works on a copy, so dropping the other types leaves the container as it was.
        auto events = LevelEventDatasContainer::GetEventData(level);
        std::erase_if(events, [&](const LevelEventData& event) { return !types.contains(event.Type); });
        return events;
    }

    /// The day that begins at that level; 0 for none.
    int NewDayAt(int level) {
        const auto& days = The<DaysDataContainer>().DaysData();
        // A day's number is its place in the list plus one: the first entry is day 1, which leaves
        // 0 free for none.
        const auto day = std::ranges::find(days, level, &DayData::Level);
        return day == days.end() ? 0 : int(day - days.begin()) + 1;
    }

    bool HomeGrowsAt(int level) {
        // Where no day begins, the search is for 0, so the home's list of days must not hold a 0.
        return std::ranges::count(DataHolder::Instance().TryGetData<HomeData>()->data, NewDayAt(level)) > 0;
    }
};

TEST_F(StoryRulesTest, EachEventFindsWhatItNeeds) {
    using enum LevelEventType;
    const auto lockerLines = DataHolder::Instance().TryGetData<LockersDialoguesData>();
    // Remembers at which level each area was fenced off, since it must be opened at a strictly
    // later one.
    std::map<BuildingType, int> lockerLevels;
    bool hasWeathercock = false;
    for (int level = 1; level <= LevelEventDatasContainer::LastLevel(); ++level) {
        SCOPED_TRACE(Format("level {0}", level));
        const auto events = LevelEventDatasContainer::GetEventData(level);
        ASSERT_FALSE(events.empty());
        EXPECT_EQ(events.front().Type, OnLevelOpened);
        // Opening the board is the last event at level 1 and at no other level.
        EXPECT_EQ(events.back().Type == OpenM3, level == 1);
        for (const LevelEventData& event : events) {
            const DataFields fields(event.Data);
            const auto building = [&] { return fields.Enum<BuildingType>(0); };
            if (event.Type == Building || event.Type == ShowLocker || event.Type == UnlockArea)
                EXPECT_EQ(event.SortingLayer, SortableQueueLayers::BuildingEvent);
            if (event.Type == AddWorker) {
                // A support worker belongs to the support building of the one named, any other to
                // the named building itself. Either must already stand when the level is opened.
                const bool isSupport = fields.Enum<WorkerType>(1) == WorkerType::Support;
                const BuildingType holder =
                    isSupport ? The<BuildingsContainer>().GetSupportBuildingDataForBuilding(building())->Type
                              : building();
                EXPECT_GE(StageAtRestore(holder, level), 0);
            } else if (event.Type == ShowLocker) {
                EXPECT_TRUE(lockerLines->ShowLockerDialogues.contains(building()));
                lockerLevels[building()] = level;
            } else if (event.Type == UnlockArea) {
                // The lookup with brackets would add a missing area, so contains is asked first.
                EXPECT_TRUE(lockerLevels.contains(building()) && lockerLevels[building()] < level);
            } else if (event.Type == Decoration) {
                EXPECT_EQ(event.SortingLayer, SortableQueueLayers::DecorationBought);
                hasWeathercock |= event.Data.starts_with("PoultryYard/1");
            } else if (event.Type == DecorationTutorial2) {
                // The weathercock may have come at an earlier level or earlier in this one, but
                // not after its lesson.
                EXPECT_TRUE(hasWeathercock);
                EXPECT_TRUE(DecorSkinsContainer::Instance()->GetDecorSkinsByKey("poultryyard_decoration_1"));
            }
        }
    }
}

TEST_F(StoryRulesTest, EachDayHasItsLinesAndItsGift) {
    const auto& days = The<DaysDataContainer>().DaysData();
    const auto evenings = DataHolder::Instance().TryGetData<NewDayDialoguesData>()->Datas;
    // The last entry lies beyond the story and is never reached, so the loop below stops before
    // it: of five days it checks the first four.
    EXPECT_GT(days.back().Level, LevelEventDatasContainer::LastLevel());
    for (size_t day = 0; day + 1 < days.size(); ++day) {
        // Stops the test here, since the next lines would read past the end of the evenings.
        ASSERT_LT(day, evenings.size());
        EXPECT_FALSE(days[day].Award.empty() || evenings[day].DialoguesOnPlace.empty() ||
                     evenings[day].DialoguesNearHome.empty())
            << day;
    }
}

TEST_F(StoryRulesTest, ANewcomerBelongsToTheBuildingOfHisLevelAndTheNext) {
    using enum LevelEventType;
    EXPECT_NE(BuildingOf(35), BuildingOf(36)) << "the start window teaches the switch there";
    for (int level : Levels()) {
        SCOPED_TRACE(Format("level {0}", level));
        EXPECT_NE(BuildingOf(level), BuildingType::Kitchen);
        const auto newcomers = EventsOf(level, {AddWorker, OpenAmulet});
        EXPECT_LE(newcomers.size(), 1u);
        for (const LevelEventData& newcomer : newcomers) {
            const auto building = DataFields(newcomer.Data).Enum<BuildingType>(0);
            EXPECT_NE(building, BuildingType::Apiary);
            EXPECT_EQ(building, BuildingOf(level));
            // The newcomer must still be of use at the next level, so that level has to belong to
            // the same building.
            EXPECT_EQ(building, BuildingOf(level + 1));
        }
    }
}

TEST_F(StoryRulesTest, EachBuildWasPromisedAndEveryStageIsReached) {
    std::map<BuildingType, int> stages;
    // Kept outside the loop because a build is promised at one level and done at a later one.
    std::optional<BuildingType> promised;
    for (int level : Levels()) {
        // The answer is a bool and adds 1 at a level where the home grows, 0 elsewhere.
        stages[BuildingType::Home] += HomeGrowsAt(level);
        for (const LevelEventData& event : LevelEventDatasContainer::GetEventData(level)) {
            const DataFields fields(event.Data);
            if (event.Type == LevelEventType::Building) {
                // Compares the promise and clears it in one step. A build that nobody promised
                // fails too, because an empty promise equals no building.
                EXPECT_EQ(std::exchange(promised, {}), fields.Enum<BuildingType>(0)) << level;
                ++stages[fields.Enum<BuildingType>(0)];
            } else if (event.Type == LevelEventType::UnlockArea) {
                // Opening an area sets the stage straight from its fourth field instead of adding
                // one.
                stages[fields.Enum<BuildingType>(0)] = fields.Int(3);
            } else if (event.Type == LevelEventType::LevelDetails && fields.Has(1) &&
                       fields.Enum<LevelWindowContentType>(0) != LevelWindowContentType::NewDecoration) {
                // Only one build may be open at a time; a second promise would overwrite the first
                // and hide it.
                EXPECT_FALSE(promised) << level << " begins work before the last has ended";
                promised = fields.Enum<BuildingType>(1);
            }
        }
    }
    EXPECT_GT(DataHolder::Instance().TryGetData<HomeData>()->data.size(), size_t(stages[BuildingType::Home]));
    for (BuildingType building : EnumValues<BuildingType>()) {
        if (building == BuildingType::None || building == BuildingType::Kitchen) continue;
        const auto exists = [&](int stage) {
            return Template::Exists(Format("Map/Buildings/{0}/Levels/Level_{1}", EnumName(building), stage));
        };
        // The stages counted must end exactly at the last template: after three builds Level_3 has
        // to exist and Level_4 must not.
        EXPECT_TRUE(exists(stages[building]) && !exists(stages[building] + 1)) << EnumName(building);
    }
}

/// A window that shows the building as it was would promise nothing.
TEST_F(StoryRulesTest, EachStageThatIsAnnouncedIsPainted) {
    using enum LevelEventType;
    const auto expectPicture = [](const char* pattern, BuildingType building, int stage) {
        // Sprite names are in lower case: Gardenbed with stage 1 becomes gardenbed_context_1.
        const std::string name = ToLower(Format(pattern, EnumName(building), stage));
        EXPECT_TRUE(SpriteAtlasesContainer::Instance()->HasSprite(name)) << name;
    };
    const auto rewards = DIContainerShell::Container().Resolve<LevelRewardGetter>();
    for (int level : Levels()) {
        SCOPED_TRACE(Format("level {0}", level));
        for (const LevelEventData& event : EventsOf(level, {NewBuilding, UpgradeBuilding, ShowBuildX2})) {
            auto building = DataFields(event.Data).Enum<BuildingType>(0);
            // This event names the main building, but the one it shows is its support building.
            if (event.Type == ShowBuildX2)
                building = The<BuildingsContainer>().GetSupportBuildingDataForBuilding(building)->Type;
            // The window announces the stage to come, so it is one above what is seen when the
            // level opens.
            expectPicture("{0}_context_{1}", building, StageAtRestore(building, level) + 1);
        }
        const LevelReward reward = rewards->Get(level);
        const bool isNew = reward.Type == SpecialContainerType::BuildingUnlockStep;
        if (!isNew && reward.Type != SpecialContainerType::BuildingUpgradeStep) continue;
        expectPicture("nameplate_{0}_{1}", reward.Building, reward.Stage);
        // The level at which the build arrives after the remaining wins. At level 10 with step 2
        // of 3, the wins of 10 and 11 complete it, and 10 + 3 - 2 + 1 gives 12.
        const int arrival = level + reward.Steps - reward.Step + 1;
        // A reward shown as a new building must arrive with that event, and one shown as an
        // upgrade without it.
        EXPECT_EQ(isNew, !EventsOf(arrival, {NewBuilding}).empty()) << "it arrives as something else";
    }
}

TEST_F(StoryRulesTest, EachRoadGrowsStageByStageToItsEnd) {
    auto& buildings = The<BuildingsContainer>();
    for (const auto& [road, requirements] : RoadsSwitchingController::Roads()) {
        // Stands for no road yet, so the first level may bring stage 0 at most.
        int stage = -1;
        for (int level : Levels()) {
            for (const auto& [building, needed] : requirements)
                buildings.GetBuildingData(building)->Level = std::max(0, StageAtRestore(building, level));
            const int next = RoadsSwitchingController::StageOf(requirements, buildings);
            // A road may wait at a level or grow by one stage, but neither skip a stage nor
            // shrink.
            EXPECT_TRUE(next == stage || next == stage + 1) << road << " at level " << level;
            stage = next;
        }
        // Stages count from 0, so a road with three requirements must end at stage 2.
        EXPECT_EQ(stage + 1, int(requirements.size())) << road;
        const auto exists = [&](int number) {
            return Template::Exists(RoadsSwitchingController::TemplateOf(road, number));
        };
        EXPECT_TRUE(exists(stage) && !exists(stage + 1)) << road;
    }
}

TEST_F(StoryRulesTest, TheTownKeepsChangingAndNoLevelIsCrowded) {
    using enum LevelEventType;
    int lastChange = 1;
    for (int level : Levels()) {
        SCOPED_TRACE(Format("level {0}", level));
        // Checked before this level's own change is noted. After a change at level 5 the next must
        // come by level 8, since at level 9 the gap is already 4.
        EXPECT_LE(level - lastChange, 3);
        const auto changes = EventsOf(
            level, {Building, OpenBuilding, Decoration, ShowLocker, UnlockArea, AddWorker, OpenAmulet});
        if (!changes.empty() || HomeGrowsAt(level)) lastChange = level;

        const auto windows = EventsOf(level, {NewBuilding, UpgradeBuilding, ShowBuildX2, Decoration,
                                              UnlockArea, AddWorker, OpenAmulet, BoosterEventIntro,
                                              BoosterEventRating, WinnersEventIntro, WinnersEventRating});
        // A new day and a growing home count as one window each, so a level with both has room for
        // one more.
        EXPECT_LE(windows.size() + (NewDayAt(level) > 0) + HomeGrowsAt(level), 3u);
        if (level % 20 != 0 && level > 1) { // a chapter's end may say more
            EXPECT_LE(EventsOf(level, {LevelEventType::Dialogue}).size(), 3u);
        }
        // A level that announces a present must have a reward to give.
        if (!EventsOf(level, {Present}).empty()) {
            EXPECT_TRUE(SpecialRewardUtils::GetRewardFromLevel(level));
        }
    }
}

/// The sums of docs/economy.md, at their most meagre: no worker, no owl, no final blast.
TEST_F(StoryRulesTest, WhoOnlyWinsAffordsEachAmuletAsItComesAndSomeMoreMoves) {
    constexpr int Win = 20, MoreMoves = 90;
    const auto prices = DataHolder::Instance().TryGetData<AmuletPricesConfig>();
    // The order within a level matters: presents and the day's gift come in first, then the amulet
    // is paid, and the gold of the win follows last. So a level's own win cannot help to pay for
    // its amulet.
    int gold = 300;
    for (int level : Levels()) {
        if (const auto present = SpecialRewardUtils::GetRewardFromLevel(level))
            for (const PackageContent& item : present->Content)
                if (item.Type == ContentType::Gold) gold += item.Count;
        // Days are numbered from 1, so the list is read at one less.
        if (const int day = NewDayAt(level))
            for (const AwardData& item : The<DaysDataContainer>().DaysData()[size_t(day - 1)].Award)
                if (item.Type == ContentType::Gold) gold += item.Count;
        for (const LevelEventData& amulet : EventsOf(level, {LevelEventType::OpenAmulet}))
            gold -= prices->at(DataFields(amulet.Data)[0]).IternalPrice;
        EXPECT_GE(gold, 0) << level;
        gold += Win;
    }
    // At the end 20 times 90, that is 1800 gold, must be left for more moves.
    EXPECT_GE(gold, 20 * MoreMoves);
}

TEST_F(StoryRulesTest, LookingAheadEndsWithTheStory) {
    using LevelEventsUtils::GetNextEventData;
    // The second part of the result is the level, and the search begins after the level given:
    // from 5 it finds 6, from 6 it goes on to 13.
    EXPECT_EQ(GetNextEventData(LevelEventType::Decoration, 5)->second, 6);
    EXPECT_EQ(GetNextEventData(LevelEventType::Decoration, 6)->second, 13);
    // The board is opened by an event at level 1 only, so nothing is found after it and the result
    // is empty.
    EXPECT_FALSE(GetNextEventData(LevelEventType::OpenM3, 1));
}

} // namespace Tallow
