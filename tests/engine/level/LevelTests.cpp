/*
 * Checks the two forms of a level, readable text and stored JSON bytes, and that damage to either
 * is refused with a message that leads to it. The text tests send Farm, EveryCell and the game's
 * maps through the readers and writers of both forms and compare what comes out. The JSON tests
 * start from Small, change it and hand it to Parse, which brings it into its stored form. The size
 * of the board comes from the settings, so these have to go along whenever a stored level is read.
 */
#include "engine/QuillEngine.h"
#include "engine/level/LevelProvider.h"
#include "engine/level/LevelText.h"
#include "platform/core/CryptExtention.h"
#include "platform/core/Files.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "tests/engine/level/EveryCell.h"

#include <filesystem>
#include <gmock/gmock.h>

namespace Tallow::QuillEngine {
namespace {

using testing::HasSubstr;

constexpr std::string_view Farm = R"(MoveLimit 22
BuildingType Rooster
TrashSlotId Nut
TrashProbability 15
Colours Red:100 Blue:50 Green:50
CollectColor Red 20
CollectCell Grass 2 growing

cells
  e p f o _
  . g m w a
  c b l h .
where
  e  Entry Slots, Trash
  p  Entry Slots / PortalOut
  f  Fence Top, Left
  o  PortalIn 1:0
  g  Ground 2 / Grass 1
  m  Mouse Top, Bottom
  w  Honey Required / Wax 3
  a  Water 1
  c  Conveyor Top
  b  BoxGenerator Left
  l  Liana Open
  h  Honey TopLeft

chips
  R    B    G+2  -    .
  *    *    .    Nut2 *
  Bomb .    *    Y    *
)";

TEST(LevelText, SurvivesTheWayThroughTheFile) {
    QuillConfig written = ReadLevelText(Farm);
    QuillConfig read;
    // The stored file is made from the metadata alone, so the settings are carried over by hand
    // before the text is written again.
    read.Settings = written.Settings;
    read.Metadata = GetLevelMetadata(WriteLevel(written.Metadata), written.Settings);
    EXPECT_EQ(WriteLevelText(read), Farm);

    const auto& cell = read.Metadata.CellsMap[{1, 1}];
    EXPECT_EQ(cell.GetLayer(CellType::Ground), 2);
    EXPECT_EQ(cell.GetLayer(CellType::Grass), 1);
    // A place is packed into one number as 32 times the column plus the row, so 1:0 gives 32 * 1 +
    // 0.
    EXPECT_EQ((read.Metadata.CellsMap[{3, 0}].GetAdditionalData(CellType::PortalIn)), 32);
}

TEST(LevelText, WhatIsPrintedReadsAsTheSameFile) {
    std::vector<std::string> texts{EveryCell};
    for (auto& file : std::filesystem::recursive_directory_iterator("assets/levels"))
        if (file.path().extension() == ".level") texts.push_back(Files::Read(file.path()).value());
    for (auto& text : texts) {
        QuillConfig level = ReadLevelText(text);
        auto file = WriteLevel(level.Metadata);
        std::string printed = WriteLevelText(level);
        // From here on level holds what came back from the file, while printed was made before.
        // Equal texts mean that the file lost nothing the text can show.
        level.Metadata = GetLevelMetadata(file, level.Settings);
        EXPECT_EQ(WriteLevelText(level), printed);

        // Only the order in which a cell's types are named may differ.
        LevelMetadata again = ReadLevelText(printed).Metadata;
        again.CellsMap.ForEach([&](int x, int y, const CellMetadata& cell) {
            EXPECT_EQ(cell.Layers, (level.Metadata.CellsMap[{x, y}].Layers)) << printed;
            EXPECT_EQ(cell.AdditionalData, (level.Metadata.CellsMap[{x, y}].AdditionalData)) << printed;
        });
        // These strings may name the same types in another order, such as "5-2,7-1" and "7-1,5-2",
        // and their parsed values were compared above. Taking them over leaves the other fields to
        // be compared byte for byte.
        again.Layers = level.Metadata.Layers;
        again.AdditionalData = level.Metadata.AdditionalData;
        EXPECT_EQ(WriteLevel(again), file) << printed;
    }
}

TEST(LevelText, ErrorsNameTheLineOrTheCell) {
    // Changes the first place where the words stand. If they aren't in Farm, replace throws
    // outside the try and the test fails, so a case can't outlive the text it was written for.
    auto errorOf = [](std::string what, std::string with) {
        std::string text(Farm);
        text.replace(text.find(what), what.size(), with);
        try {
            ReadLevelText(text);
            return std::string("none");
        } catch (const Exception& error) {
            return error.Message();
        }
    };
    // With both goals gone no single line is to blame, so the message speaks of the level as a
    // whole.
    EXPECT_EQ(errorOf("CollectColor Red 20\nCollectCell Grass 2 growing", ""),
              "Level: GameMode leaves nothing to collect");
    EXPECT_THAT(errorOf("MoveLimit", "MovesLimit"), HasSubstr("MovesLimit"));
    EXPECT_THAT(errorOf("CollectColor", "CollectColour"), HasSubstr("'CollectColour' is no goal"));
    EXPECT_THAT(errorOf("Grass 1", "Grss 1"), HasSubstr("Line 18: There is no CellType 'Grss'"));
    EXPECT_THAT(errorOf("Grass 1", "99 1"), HasSubstr("There is no CellType '99'"));
    EXPECT_THAT(errorOf("Grass 1", "Grass"), HasSubstr("Grass needs its number of layers"));
    EXPECT_THAT(errorOf("Grass 1", "Dirt 2"), HasSubstr("Dirt has no layers"));
    EXPECT_THAT(errorOf("c b l h", "c b l q"), HasSubstr("'q' isn't explained"));
    // 2:0 is the fence cell f, which has no PortalOut, while 1:0 is p, which has one.
    EXPECT_THAT(errorOf("PortalIn 1:0", "PortalIn 2:0"),
                HasSubstr("cell {3,0} leads to {2,0}, which is no portal exit"));
    EXPECT_THAT(errorOf("PortalIn 1:0", "PortalIn 1:0 / Rope 1"),
                HasSubstr("SlotOnStart of cell {3,0} leaves Rope without a chip"));
    EXPECT_THAT(errorOf("Mouse Top, Bottom", "Milk / Straw 2"),
                HasSubstr("SlotOnStart of cell {2,1} leaves Straw without a chip"));
    EXPECT_THAT(errorOf("Mouse Top, Bottom", "Snail 1"), HasSubstr("Layers of cell {2,1} is 1 for Snail"));
    EXPECT_THAT(errorOf("MoveLimit", "Blocker Bonus Turnip\nMoveLimit"),
                HasSubstr("There is no BonusType 'Turnip'"));
    EXPECT_THAT(errorOf("MoveLimit", "Blocker Advantage\nMoveLimit"), HasSubstr("A blocker is"));
    EXPECT_THAT(errorOf("BuildingType", "#"), HasSubstr("BuildingType is missing"));
    // This puts a chip in the second column of the third row, where the BoxGenerator b stands.
    EXPECT_THAT(errorOf("Bomb .", "Bomb R"), HasSubstr("{1,2} can't stand there"));
}

/// The smallest level, as its file holds it.
std::string Small(std::string fields = "") {
    // The lists run row by row over 3 columns and 2 rows, so index 4 is cell {1, 1}. In the tile
    // map each type has its bit: 38 = 2 + 4 + 32 gives cell {1, 0} the types 1, 2 and 5, and 0
    // means there is no cell at {2, 0}. In Layers, 5-2 gives type 5 the value 2. The extra fields
    // follow Entry directly, so they have to begin with a comma.
    return R"({"GameMode":1,"Colours":[0],"ColorsToCollect":[{"Id":0,"Count":1}],"TileMap":[2,38,0,2,2,2],)"
           R"("Layers":["","2-1,5-2-9,40-1,7-1","","","",""],"Entry":[0,3,0,0,0,0])" +
           fields + "}";
}
LevelMetadata Parse(std::string text) {
    std::vector<std::uint8_t> bytes(text.begin(), text.end());
    // GetLevelMetadata takes the bytes in their XORed form, so the plain JSON is put into it
    // first. The columns and rows below have to match the six cells of Small.
    SimpleCrypt::CryptExtention::Xor(bytes);
    QuillSettings settings;
    settings.Cols = 3;
    settings.Rows = 2;
    return GetLevelMetadata(bytes, settings);
}

TEST(Level, ReadsEachCell) {
    // Cell {1, 0} has 2 in SlotOnStart, which doesn't count as a chip, and cell {1, 1} has 1,
    // which does. The unknown key is passed over, and so is the 9 in 5-2-9.
    LevelMetadata level = Parse(Small(R"(,"SlotOnStart":[1,2,0,1,1,1],"Unknown":5)"));
    const CellMetadata& cell = level.CellsMap[{1, 0}];
    EXPECT_EQ(cell.GetLayer(CellType::Grass), 2);
    EXPECT_EQ(cell.GetLayer(CellType::Rope), 0);
    EXPECT_EQ(cell.EntryType, EntryType::Slots | EntryType::Trash);
    EXPECT_FALSE(cell.HasSlotOnStart);
    EXPECT_FALSE((level.CellsMap[{2, 0}].IsCellExists()));
    EXPECT_TRUE((level.CellsMap[{1, 1}].HasSlotOnStart));
}

TEST(Level, TakesWhatIsOddButHarmless) {
    LevelMetadata level =
        Parse(Small(R"(,"Entry":[0,3],"IceLayer":[-7,0,0,0,0,0],"TrashLayersCount":-2,)"
                    R"("TrashSlotId":-1,"SlotLayers":[0,0,0,0,2,0],)"
                    R"("Boosters":["1-1,4","0,0,4","0-0","0-0-0,4","0-0,14","x-0,4","0-0,",""])"));
    // Only "1-1,4" comes through: it lands on the fifth cell with type 4 and takes its 2 layers
    // from the same index of SlotLayers. The other entries are dropped without an error and leave
    // their cells without a booster.
    std::string boosters;
    for (const CellMetadata& cell : level.CellsMap)
        boosters += cell.Booster ? Format("{0}x{1} ", int(cell.Booster->Type), cell.Booster->Layers) : ". ";
    EXPECT_EQ(boosters, ". . . . 4x2 . ");
}

TEST(Level, RefusesDamage) {
    // Only a FormatError counts as a refusal. Any other exception leaves the lambda and fails the
    // test.
    auto errorOf = [](std::string what, std::string with) {
        std::string text = Small();
        text.replace(text.find(what), what.size(), with);
        try {
            Parse(text);
            return std::string("none");
        } catch (const FormatError& error) {
            return error.Message();
        }
    };
    // Puts fields in front of Entry: its key is replaced by them and the key again.
    auto field = [](std::string json) { return json + ",\"Entry\""; };
    const std::string entry = "\"Entry\"";
    // Some numbers show where one check ends and the next begins: 2000000000 fits an int and is
    // refused by its range, 99999999999 doesn't fit and is no number at all. In the last case 99 =
    // 3 * 32 + 3, so the portal leads to {3, 3}, outside the board.
    struct {
        std::string what, with, message;
    } cases[] = {
        {"{\"GameMode", "[", ""},
        {"38,0,2", "38,0", "TileMap has 5 cells, the board 6"},
        {"\"\",\"\"]", "\"\"]", "Layers of cell {2,1} is missing"},
        {"\"Layers\"", "\"layers\"", "Layers of cell {0,0} is missing"},
        {"Entry", "entry", "Entry of cell {1,0} is missing"},
        {"[0,3", "[0,99", "Entry of cell {1,0} is 99, expected at most 31"},
        {"5-2-9", "5-2000000000", "Layers of cell {1,0} is 2000000000, expected at most 99"},
        {"5-2-9", "5-99999999999", "Layers of cell {1,0} has no number in '99999999999'"},
        {"5-2-9", "5", "Layers of cell {1,0} has no number for type 5"},
        {"5-2-9", "7-1", "Layers of cell {1,0} names type 7 twice"},
        {"5-2-9", "5-x", "Layers of cell {1,0} has no number in 'x'"},
        {"38,0,2", "38,0,268435458", "AdditionalData of cell {0,1} has no value for Liana"},
        {"\"Id\":0", "\"Id\":1", "GameMode leaves nothing to collect"},
        {"Colours\":[0]", "Colours\":[17]", "Colours has no colour 17"},
        {"\"Count\":1", "\"Count\":2147483647", "ColorsToCollect is 2147483647"},
        {"38,0,2", "38,[],2", "TileMap[2]: Expected a whole number"},
        {"Mode\":1", "Mode\":\"99999999999999999999\"", "GameMode: There is no"},
        {"[0,3,0,0,0,0]", "[0]", "Entry of cell {1,0} is missing"},
        {entry, field(R"("Boosters":["3-0,4"])"), "Boosters of cell {3,0} is off the board"},
        {entry, field(R"("Boosters":["1-1,1"],"SlotLayers":[0])"), "SlotLayers of cell {1,1} is missing"},
        {entry, field(R"("SlotOnStart":[1,1])"), "SlotOnStart of cell {2,0} is missing"},
        {entry, field(R"("IceLayer":[0,0,0,100,0,0])"), "IceLayer of cell {0,1} is 100"},
        {entry, field(R"("ColoursWeight":[-1])"), "ColoursWeight is -1"},
        {entry, field(R"("TrashSlotId":14)"), "TrashSlotId is 14"},
        {entry, field(R"("MovesBeforeItem":2000000000)"), "MovesBeforeItem is 2000000000"},
        {"[2,38,0,2,2,2]", R"([2,38,0,2,514,2],"AdditionalData":["","","","","9-4",""])",
         "AdditionalData of cell {1,1} is 4, expected at most 3"},
        {"[2,38,0,2,2,2]", R"([2,38,0,2,262146,2],"AdditionalData":["","","","","18-99",""])",
         "AdditionalData of cell {1,1} leads to {3,3}, which is no portal exit"},
    };
    for (auto& [what, with, message] : cases) {
        std::string error = errorOf(what, with);
        // An empty message is found in any text, so for such a case this check alone proves the
        // refusal.
        EXPECT_NE(error, "none") << with;
        EXPECT_THAT(error, HasSubstr(message));
    }
}

TEST(Level, AnyDamageIsRefusedOrHarmless) {
    // The fixed seed gives the same 3000 damaged texts in each run, so a failure can be repeated.
    Random random(3);
    int read = 0;
    for (int i = 0; i < 3000; ++i) {
        std::string text = Small(
            R"(,"AdditionalData":["18-1","12-15","","9-1","",""],"Boosters":["0-0,4"],"IceLayer":[1,0,0,0,0,0])");
        for (int change = random.Next(1, 4); change > 0; --change) {
            size_t at = size_t(random.Next(int(text.size())));
            // The 19 is the length of the list of characters and has to change with it. A cut near
            // the end takes only what is left there, and these few cuts can't empty the text, so
            // the next position can still be drawn.
            if (random.Next(2))
                text[at] = "0123456789-,:\"[]{}x"[random.Next(19)];
            else
                text.erase(at, size_t(random.Next(1, 8)));
        }
        try {
            // A FormatError from Parse or from the constructor counts as refused. Start is checked
            // on its own: once a level is accepted, an exception from it is a failure and never
            // reaches the catch below.
            Engine engine({.Settings = {.Cols = 3, .Rows = 2}, .Metadata = Parse(text), .Seed = 1});
            EXPECT_NO_THROW(engine.Start()) << text;
            ++read;
        } catch (const FormatError&) {
        }
    }
    // If nearly all texts were refused, the test would say little about starting a damaged level.
    EXPECT_GT(read, 100);
}

} // namespace
} // namespace Tallow::QuillEngine
