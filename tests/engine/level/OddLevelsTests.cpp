/*
 * Makes 300 senseless levels and plays those that are accepted with random gestures and requests.
 * MakeOddLevel fills the board through ScatterCells and Scatter, then draws goals, colours and
 * chances. The Engine's constructor either throws a FormatError, which skips the level, or
 * PlayBlindly runs it for 400 updates. One Random passes through all steps of a seed, so a draw
 * that is added or moved changes what comes after it.
 */
#include "engine/level/LevelProvider.h"
#include "tests/engine/rules/Game.h"

#include <gtest/gtest.h>

/// Levels can be downloaded: whatever the reader accepts, however senseless, must not break the board.
namespace Tallow::QuillEngine {
namespace {

template <class T>
T Any(Random& random) {
    auto values = EnumValues<T>();
    return values[size_t(random.Next(int(values.size())))];
}
Index2D AnyPlace(const QuillSettings& board, Random& random) {
    return {random.Next(board.Cols), random.Next(board.Rows)};
}

/// Puts a type on a cell, whatever lies there, mostly with a value.
void Scatter(QuillConfig& config, size_t cell, CellType type, Random& random) {
    auto& level = config.Metadata;
    // The reader refuses a cell that names a type twice, so a type that is there already is left
    // alone.
    if (level.TileMap[cell] & Bit(type)) return;
    level.TileMap[cell] |= Bit(type);
    // Fence draws from 0 to 15 and Mouse from 0 to 7, the other types from 0 to 3.
    int value = random.Next(type == CellType::Fence ? 16 : type == CellType::Mouse ? 8 : 4);
    if (type == CellType::PortalIn) {
        // The exit gets its bit at once, since a portal that leads to a cell without one is
        // refused. It may be any place on the board, even the portal's own cell.
        Index2D exit = AnyPlace(config.Settings, random);
        level.TileMap[size_t(exit.y * config.Settings.Cols + exit.x)] |= Bit(CellType::PortalOut);
        value = PackPlace(exit);
    }
    // Each list is drawn for separately and gets the value nine times in ten, so a type may lack
    // it in one list or in both. A second type follows a comma, as in "5-2,9-3".
    for (auto* list : {&level.Layers[cell], &level.AdditionalData[cell]})
        if (random.Next(10)) *list += Format("{0}{1}-{2}", list->empty() ? "" : ",", int(type), value);
}

void ScatterCells(QuillConfig& config, Random& random) {
    auto& level = config.Metadata;
    std::vector<CellType> types(size_t(random.Next(1, 7)));
    for (CellType& type : types) type = Any<CellType>(random);
    // One rarity serves the whole level: at 2 a type is tried on about half the cells, at 10 on
    // one in ten.
    int rarity = random.Next(2, 12);
    for (size_t cell = 0; cell < level.TileMap.size(); ++cell) {
        // Clears about one cell in twelve before new types are added. PortalOut stays, because a
        // portal in an earlier cell may already lead here.
        if (random.Next(12) == 0) level.TileMap[cell] &= Bit(CellType::PortalOut);
        if (int(cell) < config.Settings.Cols && random.Next(6)) level.TileMap[cell] |= Bit(CellType::Entry);
        for (CellType type : types)
            if (random.Next(rarity) == 0) Scatter(config, cell, type, random);
        // All 32 values can be drawn. Slots is then added seven times in eight, so few entries are
        // without it.
        level.Entry[cell] = random.Next(32) | (random.Next(8) ? int(EntryType::Slots) : 0);
        level.IceLayer[cell] = random.Next(12) ? 0 : random.Next(-1, 4);
        level.SlotLayers.push_back(random.Next(4));
        level.SlotOnStart.push_back(random.Next(10) ? 1 : 0);
    }
}

QuillConfig MakeOddLevel(Random& random) {
    QuillConfig config;
    config.Seed = random.Next(1000);
    config.Settings.Cols = random.Next(1, 9);
    config.Settings.Rows = random.Next(1, 9);
    config.Settings.CellsTypesToOverrideAvailableForSlot = {Any<CellType>(random)};
    // The columns and rows have to be set before this. ScatterCells writes to several of the lists
    // by index, so they must already have an entry for each cell. The reference is to the metadata
    // inside config, not to a copy.
    auto& level = config.Metadata = MakeEmptyLevel(config.Settings);
    ScatterCells(config, random);
    for (int count = random.Next(6); count > 0; --count) {
        auto [x, y] = AnyPlace(config.Settings, random);
        level.Boosters.push_back(Format("{0}-{1},{2}", x, y, int(Any<SlotType>(random))));
    }
    // Four levels in five get three colours or more, the others two at most and sometimes none.
    level.Colours.resize(size_t(random.Next(5) ? random.Next(3, 7) : random.Next(3)));
    if (random.Next(4) == 0)
        for (size_t i = 0; i < level.Colours.size(); ++i) level.ColoursWeight.push_back(random.Next(3));
    level.GameMode = GameMode(random.Next(256));
    // The first draw is 0 or 1 and multiplies the second, so at least half the goals ask for
    // number 0.
    for (auto& list : GoalLists)
        if (random.Next(4)) level.*list.items = {{random.Next(2) * random.Next(32), random.Next(30), true}};
    level.MoveLimit = random.Next(30);
    level.OverrideAvailableForSlot = random.Next(4) == 0;
    for (auto* type : {&level.TrashSlotId, &level.TrashVariationSlotId}) *type = Any<SlotType>(random);
    for (int* chance : {&level.TrashProbability, &level.TrashVariationProbability, &level.IceProbability,
                        &level.ApplesProbability})
        *chance = random.Next(-10, 40);
    for (int* count : {&level.TrashLayersCount, &level.ApplesLayersCount, &level.IceLayersCount,
                       &level.MovesBeforeItem, &level.MaxItemsOnScreen})
        *count = random.Next(4);
    return config;
}

RequestCommand AnyRequest(const QuillSettings& board, Random& random) {
    auto place = random.Next(2) ? std::optional(AnyPlace(board, random)) : std::nullopt;
    // All fourteen are built and one is taken. UseBonusCommand stands here twice, so it comes up
    // twice as often as each of the others.
    const RequestCommand requests[] = {
        Requests::UseBonusCommand{Any<BonusType>(random)},
        Requests::UseBonusCommand{Any<BonusType>(random)},
        Requests::ApplyAdvantageCommand{Any<AdvantageType>(random)},
        Requests::SetBoostersCommand{{{SlotType::Bomb, {}}, {SlotType::Rainbow, place}}, {}},
        Requests::ThrowRainbowCommand{place},
        Requests::ChangeSlotCommand{SlotType::Dynamite, place},
        Requests::AddMovesCommand{2},
        Requests::WinCommand{},
        Requests::HelpCommand{},
        Requests::MixCommand{},
        Requests::SetGeneratorCheatCommand{true},
        Requests::ActivateFinalBlastCommand{3, SlotType::Petard, SlotType::Bomb},
        Requests::ActivateCrossBoostersCommand{},
        Requests::ActivateRainbowCommand{},
    };
    return requests[random.Next(int(std::size(requests)))];
}

/// Some hundred updates of gestures and requests, whether the board has settled or not.
void PlayBlindly(Engine& engine, ScriptedTouch& touch, Random& random) {
    const QuillSettings& board = engine.Config().Settings;
    engine.Start();
    for (int update = 0; update < 400; ++update) {
        engine.Update();
        engine.Commands().Reset();
        touch.Do(Any<TouchFieldType>(random), AnyPlace(board, random), Any<TouchDirection>(random));
        // Comes to about 16 requests in 400 updates, sent without waiting for the board.
        if (random.Next(25) == 0) engine.SendCommand(AnyRequest(board, random));
    }
}

TEST(OddLevels, AreRefusedOrCanBePlayed) {
    int played = 0;
    for (int seed = 0; seed < 300; ++seed) {
        Random random{std::uint64_t(seed)};
        // The engine and this test share the touch, which lets PlayBlindly make gestures while the
        // engine runs.
        auto touch = std::make_shared<ScriptedTouch>();
        std::optional<Engine> engine;
        try {
            engine.emplace(MakeOddLevel(random), touch);
        } catch (const FormatError&) {
            continue;
        }
        // An error that reaches the sink becomes a failure with its seed. The sink has to be set
        // before the game is played, and the former one is put back afterwards because this one
        // refers to the loop's seed.
        auto sink =
            SetErrorSink([&](auto& error, auto) { ADD_FAILURE() << seed << ": " << ErrorText(error); });
        Guarded("play", [&] { PlayBlindly(*engine, *touch, random); });
        SetErrorSink(sink);
        ++played;
    }
    // More than half of the levels have to be accepted, or the test would mostly show refusals.
    EXPECT_GT(played, 150);
}

} // namespace
} // namespace Tallow::QuillEngine
