/*
 * Follows the story from the text of a single event to the town that a level finds. Events are
 * read and written one by one, levels made by hand are folded into save records, and a restore
 * command then hands the records for levels 1 to 20 to a restorer that gathers them in one
 * SavedLevelData. A record holds what changed in its level, so the town at a level is the sum of
 * the records up to it.
 */
#include "data/config/DataHolder.h"
#include "data/story/BaseSaveRestoreCommand.h"
#include "data/story/BuildingSavesDataGetter.h"
#include "data/story/ParserManager.h"
#include "data/story/SavesManager.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

TEST(ParserManagerTest, ReadsAndWritesTheSameText) {
    using enum LevelEventType;
    // The text has to come back character for character, so optional parts appear here both
    // present and absent: Decoration and Dialogue are tried with and without "flip", and a part
    // that was left out mustn't be written as its default.
    for (auto [type, text] : std::initializer_list<std::pair<LevelEventType, std::string>>{
             {Upgrade, "Mill"},
             {Building, "Mill/Far/1.5"},
             {Decoration, "Home/2"},
             {Decoration, "Home/2/10.5/-3/flip/100/200"},
             {Decoration, "Home/2/10.5/-3/100/200"},
             {AddWorker, "Gardenbed/Support/true"},
             {OpenAmulet, "Barn/5/100|20|Far,120|30|Close"},
             {Dialogue, "Text/Middle/hello/10/-20.5/4"},
             {Dialogue, "Text/Middle/hello/10/-20.5/4/7/flip/show"},
             {Dialogue, "Text/Middle/hello/10/-20.5/4/show"},
             {OnLevelOpened, "Hard/Mill"},
             {LevelDetails, "UpgradeBuilding/Mill"},
             {SetMainCharacterDialogues, "Text/a/3/Image/b/2.5"},
             {OpenBuilding, "Barn"},
             {ShowLocker, "Forest/true/8"},
             {UnlockArea, "Forest/Forest,Livestock/false/0/a,b"},
             {SetCharacterPosition, "3.5/-2/True"},
             {SendTutorAnalyticsEvent, "3/start"},
             {ShowBuildX2, "Barn/Support/true"},
             {NewBuilding, "Barn"},
         }) {
        auto data = ParserManager::DeserializeData(text, type);
        ASSERT_TRUE(data);
        EXPECT_EQ(ParserManager::SerializeData(type, *data), text);
    }
    // For OpenM3 an empty text gives no data at all, whereas an empty Dialogue, in the next test,
    // still gives an object with defaults. Callers have to check the pointer.
    EXPECT_FALSE(ParserManager::DeserializeData("", LevelEventType::OpenM3));
}

TEST(ParserManagerTest, WhatCannotBeReadGivesTheDefaults) {
    auto read = [](LevelEventType type, std::string_view text) {
        return ParserManager::DeserializeData(text, type);
    };
    auto amulet = read(LevelEventType::OpenAmulet, "Barn");
    EXPECT_EQ(dynamic_cast<OpenAmuletLevelEventData&>(*amulet).Seconds, 3);
    // The unreadable number at the end doesn't cost the event the part before it: Zoom is still
    // Far.
    auto zoom = read(LevelEventType::Upgrade, "Mill/Far/abc");
    EXPECT_EQ(dynamic_cast<BuildingLevelEventData&>(*zoom).Zoom, CameraZoom::Far);
    // A dialogue is read as a whole or not at all. The first text has five parts where the
    // shortest valid one has six, the second names an unknown position, and in both the readable
    // "hello" gives way to "empty".
    for (const char* text : {"Text/Middle/hello/1/2", "Text/Nowhere/hello/1/2/3", ""}) {
        auto dialogue = read(LevelEventType::Dialogue, text);
        EXPECT_EQ(dynamic_cast<DialogueLevelEventData&>(*dialogue).Message, "empty") << text;
    }
}

LevelContainer Level(int number, std::vector<std::pair<LevelEventType, std::string>> events) {
    LevelContainer level;
    level.Level = number;
    for (auto& [type, data] : events) {
        auto& container = level._levelEventsContainers.emplace_back();
        container._levelEvent.Type = type;
        container._levelEvent.Data = data;
    }
    return level;
}

TEST(SavesManagerTest, LaterLevelsCompleteWhatEarlierOnesBegan) {
    using enum LevelEventType;
    // The first argument is the town before any level, the second the levels in rising order. An
    // event can be completed by a later one, so the levels can't be turned into records one at a
    // time.
    auto saves = SavesManager::GetNewSavesContainers(
        {{{BuildingType::Gardenbed, true, 1}, {BuildingType::Barn}}},
        {Level(3, {{LevelDetails, "NewDecoration"}, {OnLevelOpened, "Default/Gardenbed"}}),
         Level(12, {{LevelDetails, "UpgradeBuilding"}}), Level(13, {{Decoration, "Home/1"}}),
         Level(15, {{Building, "Gardenbed"}, {ShowLocker, "Forest/true"}}),
         Level(16, {{Building, "Nonsense"}}), Level(18, {{UnlockArea, "Forest/Forest,Barn/false/2"}})});
    std::vector<int> levels;
    for (const auto& save : saves) levels.push_back(save.Level);
    // Record 0 is the town at the start. Level 3 changes nothing and level 16 names no building,
    // so saves[1] is level 12, saves[3] is level 15 and saves[4] is level 18; the indices below
    // rely on this.
    ASSERT_EQ(levels, (std::vector<int>{0, 12, 13, 15, 18}))
        << "levels that change nothing, or can't be read, have no record";

    auto text = [&](size_t i) { return ToJson(saves[i].SavedLevelData); };
    // Level 12 says that an upgrade begins but not of what. The building and the end come from the
    // next Building event, "Gardenbed" in level 15, hence the work from 12 to 15.
    constexpr auto Garden = R"("BuildingInProgress":{"Type":"Gardenbed","FromLevel":12,"ToLevel":15})";
    EXPECT_NE(text(1).find(Garden), text(1).npos) << text(1);
    EXPECT_NE(text(2).find(Garden), text(2).npos) << "goes on in the records between";
    // Level 15 ends one work and begins another: Gardenbed rises from 1 to 2, and the locker shown
    // on Forest starts work that lasts until the UnlockArea of level 18.
    EXPECT_NE(
        text(3).find(
            R"("Buildings":[{"Type":"Gardenbed","Level":2}],"BuildingInProgress":{"Type":"Forest","FromLevel":15,"ToLevel":18})"),
        text(3).npos)
        << text(3);
    EXPECT_NE(text(3).find(R"("Lockers":[{"BuildingType":"Forest","ToLevel":18}])"), text(3).npos) << text(3);
    // The bracket in front of Forest belongs to the check: Gardenbed was finished in level 15 and
    // isn't repeated here. A null BuildingInProgress ends the work that the records before it
    // carried.
    EXPECT_NE(
        text(4).find(R"([{"Type":"Forest","Level":2},{"Type":"Barn","Level":0}],"BuildingInProgress":null)"),
        text(4).npos)
        << text(4);
}

TEST(SavesManagerTest, NeedsNoMoreOfAnEventThanTheTownKeeps) {
    using enum LevelEventType;
    auto saves = SavesManager::GetNewSavesContainers({}, {Level(1, {{OpenAmulet, "Mill"},
                                                                    {UnlockArea, "Bridge/Bridge,Apiary"},
                                                                    {Decoration, "Home/2/1/1/flip/3/4"}})});
    // Record 0 is the empty town at the start, so level 1 is at index 1.
    const SavedLevelData& town = saves.at(1).SavedLevelData;
    EXPECT_EQ(town.ToString(), "Bridge 0, Apiary 0, home_decoration_2, Mill amulet");
    // An amulet event read without seconds gets 3, but that default doesn't reach the record.
    EXPECT_EQ(town.Amulets.at(0).Seconds, 0);
    // The camera's position is the last pair of the text, 3/4, and not the first pair, 1/1.
    EXPECT_EQ(town.Decorations.at(0).CameraPosition.y, 4);
}

TEST(DecorationDataConverterTest, KnowsTheShortForm) {
    auto decoration = DecorationDataConverter::ReadJson(ParseJson(R"(["Barn", 2])"));
    ASSERT_TRUE(decoration);
    EXPECT_EQ(decoration->GetKey(), "barn_decoration_2");
    EXPECT_EQ(PrintJson(DecorationDataConverter::WriteJson(*decoration)), R"(["Barn",2])");
    // What WriteJson makes of the same decoration is not the short form, and the reader answers it
    // with nothing instead of an exception.
    EXPECT_FALSE(DecorationDataConverter::ReadJson(WriteJson(*decoration)));
}

/// The town of the game, as the restorers of a map see it.
class TownTest : public testing::Test {
protected:
    class Command : public BaseSaveRestoreCommand {
    public:
        // Mutable, because MakeRestorers is const and so its restorer gets a const Command, yet
        // has to write down what it hears.
        mutable SavedLevelData Town;
        mutable std::vector<std::string> Calls;

    private:
        struct Restorer : BaseSaveRestorer {
            explicit Restorer(const Command& command) : Owner(command) {}
            void Restore(const SavedLevelData& data, int level, bool currentLevel,
                         bool lastSaveData) override {
                // Appends instead of assigning, since each call brings changes and not the whole
                // town.
                Owner.Town.Append(data);
                Owner.Calls.push_back(Format("{0} {1} {2}", level, currentLevel, lastSaveData));
            }
            const Command& Owner;
        };
        Restorers MakeRestorers() const override {
            Restorers restorers;
            restorers.push_back(std::make_unique<Restorer>(*this));
            return restorers;
        }
    };
    // Each call makes a new command, so nothing of a level printed before is left in the town.
    // OnInjected is called by hand because no container creates the command; the calls are copied
    // out because the command ends here.
    std::string Print(int level) {
        Command command;
        command.OnInjected();
        command.Execute(level);
        calls = command.Calls;
        return command.Town.ToString();
    }
    std::vector<std::string> calls;
};

TEST_F(TownTest, GrowsWithTheLevels) {
    const std::string garden = "gardenbed_decoration_1, Gardenbed worker, Gardenbed amulet";
    const std::string decorations = "gardenbed_decoration_1, poultryyard_decoration_1, Gardenbed worker, "
                                    "PoultryYard worker, Gardenbed amulet";
    // These buildings are listed from level 1 on, even at stage 0. Livestock isn't among them: it
    // joins with the unlocking in level 17, so the table adds it by hand.
    auto stages = [](int gardenbed, int well = 0, int yard = 0, int barn = 0, int forest = 0) {
        return Format(
            "Home 0, Gardenbed {0}, Well {1}, PoultryYard {2}, Barn {3}, Mill 0, Silo 0, Fruitgarden 0, "
            "Fruitstock 0, Bridge 0, Apiary 0, HoneyShop 0, Forest {4}",
            gardenbed, well, yard, barn, forest);
    };
    // The second PoultryYard worker is no slip: one comes in level 12 and another in level 14.
    const std::string trainer = "gardenbed_decoration_1, poultryyard_decoration_1, Gardenbed worker, "
                                "PoultryYard worker, PoultryYard worker, Gardenbed amulet";
    const std::string amulet = ", PoultryYard amulet", forest = ", Forest opens at 17";
    // Has an entry just for the levels at which the printed town changes. The one for level 1 must
    // stay, or the search below would step back past the beginning.
    const std::map<int, std::string> fromLevel{
        {1, stages(0)},
        {2, stages(0) + ", work on Gardenbed from 2 to 4"},
        {4, stages(1)},
        {5, stages(1, 1) + ", Gardenbed worker"},
        {6, stages(1, 1) + ", gardenbed_decoration_1, Gardenbed worker, work on Gardenbed from 6 to 8"},
        {7, stages(1, 1) + ", " + garden + ", work on Gardenbed from 6 to 8"},
        {8, stages(2, 1) + ", " + garden + ", work on PoultryYard from 8 to 11"},
        {11, stages(2, 1, 1) + ", " + garden},
        {12, stages(2, 1, 1, 1) +
                 ", gardenbed_decoration_1, Gardenbed worker, PoultryYard worker, Gardenbed amulet"},
        {13, stages(2, 1, 1, 1) + ", " + decorations},
        {14, stages(2, 1, 1, 1) + ", " + trainer + forest + ", work on Forest from 14 to 17"},
        {15, stages(2, 1, 1, 1) + ", " + trainer + amulet + forest + ", work on Forest from 14 to 17"},
        {17, stages(2, 1, 1, 1, 1) + ", Livestock 0, " + trainer + amulet + forest +
                 ", work on Livestock from 17 to 20"},
        {20, stages(2, 1, 1, 1, 1) + ", Livestock 1, " + trainer + amulet + forest},
    };
    // Takes the last entry at or below the level: for 10, upper_bound finds 11 and the step back
    // gives 8.
    for (int level = 1; level <= 20; ++level)
        EXPECT_EQ(Print(level), std::prev(fromLevel.upper_bound(level))->second) << level;
    EXPECT_EQ(calls, (std::vector<std::string>{"20 False False", "20 True True"}))
        << "all before at once, then the last record";
    Print(19);
    // Level 19 has no record of its own, so the last one comes with currentLevel false.
    EXPECT_EQ(calls.back(), "19 False True") << "which is that of an earlier level";
}

TEST_F(TownTest, AnswersWhatComesNext) {
    BuildingSavesDataGetter town;
    // The answer is the first end after the level asked about. At 2 the work from 2 to 4 is under
    // way; at 4 that is over, and the next, from 6, ends at 8.
    EXPECT_EQ(town.GetToLevel(2, BuildingType::Gardenbed), 4);
    EXPECT_EQ(town.GetToLevel(4, BuildingType::Gardenbed), 8);
    // Counts the whole story, beyond the stage 2 that Gardenbed has at level 20.
    EXPECT_EQ(town.GetMaxLevel(BuildingType::Gardenbed), 4);
    EXPECT_EQ(town.GetLockerToLevel(15, BuildingType::Forest), 17);
    EXPECT_EQ(town.GetLockerToLevel(17, BuildingType::Forest), 0);
    EXPECT_EQ(town.GetAmuletLevel(7, BuildingType::PoultryYard), 15);
    EXPECT_EQ(town.GetWorkerLevel(5, BuildingType::PoultryYard), 12);
    // Zero means that none is still to come: the workers of levels 12 and 14 are both there by
    // now.
    EXPECT_EQ(town.GetWorkerLevel(14, BuildingType::PoultryYard), 0);
}

} // namespace
