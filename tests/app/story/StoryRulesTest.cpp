#include "data/config/DataHolder.h"
#include "data/config/packs/LockersDialoguesData.h"
#include "data/config/packs/NewDayDialoguesData.h"
#include "data/resources/DaysDataContainer.h"
#include "data/resources/DecorSkinsContainer.h"
#include "data/story/DataFields.h"
#include "data/story/LevelEventsGetter.h"
#include "data/story/SavedLevelData.h"
#include "data/town/BuildingsContainer.h"
#include "tests/app/PlayTest.h"

namespace Tallow {

/// The rules of docs/story.md, held against the game's story files.
struct StoryRulesTest : PlayTest {
    void SetUp() override { OpenTown(3); }

    /// The stage that is seen when that level is newly opened; -1 for none.
    static int StageAtRestore(BuildingType type, int level) {
        int stage = -1;
        for (const auto& [number, changes] : *DataHolder::Instance().TryGetData<SavedLevelsConfig>())
            for (const BuildingSave& building : changes.Buildings)
                if (building.Type == type && ParseInt(number) <= level)
                    stage = building.Level - (ParseInt(number) == level ? 1 : 0);
        return stage;
    }
};

TEST_F(StoryRulesTest, EachEventFindsWhatItNeeds) {
    using enum LevelEventType;
    const auto lockerLines = DataHolder::Instance().TryGetData<LockersDialoguesData>();
    std::map<BuildingType, int> lockerLevels;
    bool hasWeathercock = false;
    for (int level = 1; level <= LevelEventDatasContainer::LastLevel(); ++level) {
        SCOPED_TRACE(Format("level {0}", level));
        const auto events = LevelEventDatasContainer::GetEventData(level);
        ASSERT_FALSE(events.empty());
        EXPECT_EQ(events.front().Type, OnLevelOpened);
        EXPECT_EQ(events.back().Type == OpenM3, level == 1);
        for (const LevelEventData& event : events) {
            const DataFields fields(event.Data);
            const auto building = [&] { return fields.Enum<BuildingType>(0); };
            if (event.Type == Building || event.Type == ShowLocker || event.Type == UnlockArea)
                EXPECT_EQ(event.SortingLayer, SortableQueueLayers::BuildingEvent);
            if (event.Type == AddWorker) {
                const bool isSupport = fields.Enum<WorkerType>(1) == WorkerType::Support;
                const BuildingType holder =
                    isSupport ? The<BuildingsContainer>().GetSupportBuildingDataForBuilding(building())->Type
                              : building();
                EXPECT_GE(StageAtRestore(holder, level), 0);
            } else if (event.Type == ShowLocker) {
                EXPECT_TRUE(lockerLines->ShowLockerDialogues.contains(building()));
                lockerLevels[building()] = level;
            } else if (event.Type == UnlockArea) {
                EXPECT_TRUE(lockerLevels.contains(building()) && lockerLevels[building()] < level);
            } else if (event.Type == Decoration) {
                EXPECT_EQ(event.SortingLayer, SortableQueueLayers::DecorationBought);
                hasWeathercock |= event.Data.starts_with("PoultryYard/1");
            } else if (event.Type == DecorationTutorial2) {
                EXPECT_TRUE(hasWeathercock);
                EXPECT_TRUE(DecorSkinsContainer::Instance()->GetDecorSkinsByKey("poultryyard_decoration_1"));
            }
        }
    }
}

TEST_F(StoryRulesTest, EachDayHasItsLinesAndItsGift) {
    const auto& days = The<DaysDataContainer>().DaysData();
    const auto evenings = DataHolder::Instance().TryGetData<NewDayDialoguesData>()->Datas;
    EXPECT_GT(days.back().Level, LevelEventDatasContainer::LastLevel());
    for (size_t day = 0; day + 1 < days.size(); ++day) {
        ASSERT_LT(day, evenings.size());
        EXPECT_FALSE(days[day].Award.empty() || evenings[day].DialoguesOnPlace.empty() ||
                     evenings[day].DialoguesNearHome.empty())
            << day;
    }
}

TEST_F(StoryRulesTest, LookingAheadEndsWithTheStory) {
    using LevelEventsUtils::GetNextEventData;
    EXPECT_EQ(GetNextEventData(LevelEventType::Decoration, 5)->second, 6);
    EXPECT_EQ(GetNextEventData(LevelEventType::Decoration, 6)->second, 13);
    EXPECT_FALSE(GetNextEventData(LevelEventType::OpenM3, 1));
}

} // namespace Tallow
