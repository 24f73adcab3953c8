#include "engine/entities/Contexts.h"
#include "engine/factories/CellFactory.h"
#include "engine/level/LevelProvider.h"
#include "engine/level/LevelText.h"
#include "platform/core/CryptExtention.h"
#include "platform/core/Random.h"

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
    read.Settings = written.Settings;
    read.Metadata = GetLevelMetadata(WriteLevel(written.Metadata), written.Settings);
    EXPECT_EQ(WriteLevelText(read), Farm);

    const auto& cell = read.Metadata.CellsMap[{1, 1}];
    EXPECT_EQ(cell.GetLayer(CellType::Ground), 2);
    EXPECT_EQ(cell.GetLayer(CellType::Grass), 1);
    EXPECT_EQ((read.Metadata.CellsMap[{3, 0}].GetAdditionalData(CellType::PortalIn)), 32);
}

TEST(LevelText, ErrorsNameTheLineOrTheCell) {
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
    EXPECT_EQ(errorOf("CollectColor Red 20\nCollectCell Grass 2 growing", ""),
              "Level: GameMode leaves nothing to collect");
    EXPECT_THAT(errorOf("MoveLimit", "MovesLimit"), HasSubstr("MovesLimit"));
    EXPECT_THAT(errorOf("Grass 1", "Grss 1"), HasSubstr("Line 18: There is no CellType 'Grss'"));
    EXPECT_THAT(errorOf("c b l h", "c b l q"), HasSubstr("'q' isn't explained"));
    EXPECT_THAT(errorOf("PortalIn 1:0", "PortalIn 2:0"),
                HasSubstr("cell {3,0} leads to {2,0}, which is no portal exit"));
    EXPECT_THAT(errorOf("BuildingType", "#"), HasSubstr("BuildingType is missing"));
    EXPECT_THAT(errorOf("Bomb .", "Bomb R"), HasSubstr("{1,2} can't stand there"));
}

/// The smallest level, as its file holds it.
std::string Small(std::string fields = "") {
    return R"({"GameMode":1,"Colours":[0],"ColorsToCollect":[{"Id":0,"Count":1}],"TileMap":[2,38,0,2,2,2],)"
           R"("Layers":["","2-1,5-2-9,40-1,7-1","","","",""],"Entry":[0,3,0,0,0,0])" +
           fields + "}";
}
LevelMetadata Parse(std::string text) {
    std::vector<std::uint8_t> bytes(text.begin(), text.end());
    SimpleCrypt::CryptExtention::Xor(bytes);
    QuillSettings settings;
    settings.Cols = 3;
    settings.Rows = 2;
    return GetLevelMetadata(bytes, settings);
}

TEST(Level, ReadsEachCell) {
    LevelMetadata level = Parse(Small(R"(,"SlotOnStart":[1,2,0,1,1,1],"Unknown":5)"));
    const CellMetadata& cell = level.CellsMap[{1, 0}];
    EXPECT_EQ(cell.GetLayer(CellType::Grass), 2);
    EXPECT_EQ(cell.GetLayer(CellType::Rope), 0);
    EXPECT_EQ(cell.EntryType, EntryType::Slots | EntryType::Trash);
    EXPECT_FALSE(cell.HasSlotOnStart);
    EXPECT_FALSE((level.CellsMap[{2, 0}].IsCellExists()));
    EXPECT_TRUE((level.CellsMap[{1, 1}].HasSlotOnStart));
}

TEST(Level, RefusesDamage) {
    auto errorOf = [](std::string what, std::string with) {
        std::string text = Small();
        text.replace(text.find(what), what.size(), with);
        try {
            Parse(text);
            return std::string("none");
        } catch (const Exception& error) {
            return error.Message();
        }
    };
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
    };
    for (auto& [what, with, message] : cases) {
        std::string error = errorOf(what, with);
        EXPECT_NE(error, "none") << with;
        EXPECT_THAT(error, HasSubstr(message));
    }
}

TEST(Level, AnyDamageIsRefusedOrHarmless) {
    Random random(3);
    int read = 0;
    for (int i = 0; i < 3000; ++i) {
        std::string text = Small(
            R"(,"AdditionalData":["18-1","12-15","","9-1","",""],"Boosters":["0-0,4"],"IceLayer":[1,0,0,0,0,0])");
        for (int change = random.Next(1, 4); change > 0; --change) {
            size_t at = size_t(random.Next(int(text.size())));
            if (random.Next(2))
                text[at] = "0123456789-,:\"[]{}x"[random.Next(19)];
            else
                text.erase(at, size_t(random.Next(1, 8)));
        }
        try {
            LevelMetadata level = Parse(text);
            Contexts contexts;
            level.CellsMap.ForEach([&](int x, int y, auto& cell) {
                CreateCells(contexts.cell, cell, {x, y});
            });
            ++read;
        } catch (const FormatError&) {
        }
    }
    EXPECT_GT(read, 100);
}

} // namespace
} // namespace Tallow::QuillEngine
