/*
 * Tests the engine from outside, as its host uses it: a config goes in, requests are sent, and
 * commands, events and state are read back. Most levels come from `FromFile`, which packs a
 * level's text into bytes, so that reading these bytes is tested along the way. Seeds are fixed
 * throughout, and two games of one config can therefore be compared chip by chip. The last test
 * counts allocations and needs the address sanitizer for it.
 */
#include "engine/level/LevelProvider.h"
#include "tests/engine/level/EveryCell.h"
#include "tests/engine/rules/Game.h"

#include <gmock/gmock.h>

#if __has_feature(address_sanitizer)
// The sanitizer's runtime provides this. It takes plain function pointers, so the hooks can't
// capture anything and have to count in a static variable.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t),
                                                         void (*)(const volatile void*));
#endif

namespace Tallow::QuillEngine {
namespace {

/// The level as the game hands it over: as the bytes of its file.
QuillConfig FromFile(std::string_view text) {
    QuillConfig config = ReadLevelText(text);
    // `exchange` empties `Metadata` while its content is written to `Data`, so the engine has only
    // the bytes to read the level from.
    config.Data = WriteLevel(std::exchange(config.Metadata, {}));
    config.Seed = 1;
    return config;
}

/// The types of all cells and layers that the presentation is told of.
std::set<CellType> TypesOf(const AddCellsCommand& command) {
    std::set<CellType> types;
    // A full board has 12 * 9 = 108 cells. Holes aren't sent, so fewer than 108 cells are the only
    // sign of an `Empty` one.
    if (command.Cells.size() < 12 * 9) types.insert(CellType::Empty); // holes are left out
    for (auto& [index, cell] : command.Cells) {
        // Follows the chain of child cells, as one place can hold several layers. What is a mere
        // property of the cell, such as a fence or a portal, is added below.
        for (auto* layer = &cell; layer; layer = layer->childCell.get()) types.insert(layer->cellType);
        if (cell.isEntry) types.insert(CellType::Entry);
        if (cell.isBasket) types.insert(CellType::Basket);
        if (cell.fence) types.insert(CellType::Fence);
        if (cell.isPortalIn) types.insert(CellType::PortalIn);
        if (cell.isPortalOut) types.insert(CellType::PortalOut);
    }
    return types;
}

TEST(Engine, StartsUpdatesAndDisposesALevelOfEveryCellType) {
    QuillConfig config = FromFile(EveryCell);
    config.Level = 12;
    Engine engine(config);
    engine.Start();
    // A second start is refused, and the engine must still run through the updates that follow.
    EXPECT_THROW(engine.Start(), Exception);
    for (int i = 0; i < 200; ++i) engine.Update();
    auto first = engine.Commands().Dequeue();
    ASSERT_TRUE(first->Is<AddCellsCommand>());
    EXPECT_THAT(TypesOf(*first->As<AddCellsCommand>()), testing::ElementsAreArray(EnumValues<CellType>()));

    engine.Dispose();
    // After `Dispose` no entity may be left in these contexts, while the session's log can still
    // be read.
    auto& contexts = engine.State().contexts;
    EXPECT_EQ(contexts.cell.Count() + contexts.slot.Count() + contexts.game.Count() + contexts.goal.Count(),
              0);
    EXPECT_EQ(engine.SessionLogger().Level, 12);
    EXPECT_FALSE(engine.SessionLogger().StartedColors.empty());
}

TEST(Engine, EachHasABoardOfItsOwn) {
    Game game(FromFile(EveryCell));
    Game other(game.engine.Config()); // the bytes are still those of the file
    std::string start = game.Chips();
    ASSERT_EQ(other.Chips(), start);
    Random random(1);
    ASSERT_TRUE(PlayRandomMove(game, random));
    EXPECT_NE(game.Chips(), start);
    // The other game has to go on after this one is disposed of, which would fail if the two
    // shared any state of the board.
    game.engine.Dispose();
    other.Settle();
    EXPECT_EQ(other.Chips(), start);
}

TEST(Engine, TakesRequestsOnlyOnceStarted) {
    Engine engine(FromFile(EveryCell));
    auto& game = engine.State().contexts.game;
    // Sent before `Start`, both requests are dropped, not kept for later: after the first update
    // the moves are still the level's 5, and the cheat is off.
    engine.SendCommand(Requests::SetMovesCommand{3});
    engine.SendCommand(Requests::SetGeneratorCheatCommand{true});
    engine.Start();
    engine.Update();
    EXPECT_EQ(game.moves(), 5);
    EXPECT_FALSE(game.isGeneratorCheat());

    engine.SendCommand(Requests::SetMovesCommand{3});
    engine.SendCommand(Requests::SetGeneratorCheatCommand{true});
    // Once the engine runs, the cheat is set as soon as it is sent, but the new number of moves
    // shows only after the next update.
    EXPECT_EQ(game.moves(), 5);
    EXPECT_TRUE(game.isGeneratorCheat());
    engine.Update();
    EXPECT_EQ(game.moves(), 3);
}

TEST(Engine, TellsBonusMovesAndGoalsAtTheStart) {
    Engine engine(FromFile(EveryCell));
    std::string told;
    engine.Events().OnGoals.Add([&](auto& goals) { told += ToJson(goals); });
    engine.Events().OnMove.Add([&](int moves) { told += Format("{0} ", moves); });
    engine.Events().OnBonusSet.Add([&](BonusType bonus) { told += EnumName(bonus) + " "; });
    engine.Start();
    // One string for all three events also fixes their order: bonus, then moves, then goals.
    EXPECT_EQ(told, R"(Hammer 5 [{"GameMode":"CollectColor","Id":0,"Count":50}])");
}

TEST(Engine, AListenersErrorIsReportedAndTheTurnGoesOn) {
    QuillConfig level = MakeOpenLevel();
    level.Seed = 1;
    Game quiet(level), disturbed(level);
    int failed = 0, heard = 0, reported = 0;
    disturbed.engine.Events().OnColorCollected.Add([&](SlotColor) {
        ++failed;
        throw Exception("outside");
    });
    // Added after the listener that throws, this one shows that an error doesn't keep the event
    // from those behind it.
    disturbed.engine.Events().OnColorCollected.Add([&](SlotColor) { ++heard; });
    auto sink = SetErrorSink([&](auto&, auto) { ++reported; });
    for (Game* game : {&quiet, &disturbed}) {
        Random random(1);
        EXPECT_NO_THROW(PlayRandomMove(*game, random));
    }
    // Puts the former sink back, as the lambda refers to a local variable of this test.
    SetErrorSink(sink);
    // Without this, the equal counts below would also hold if the event never came.
    EXPECT_GE(failed, 3);
    EXPECT_EQ(heard, failed);
    EXPECT_EQ(reported, failed);
    EXPECT_EQ(disturbed.Chips(), quiet.Chips());
}

TEST(Engine, AllocatesNothingWhileTheBoardIsSettled) {
#if !__has_feature(address_sanitizer)
    GTEST_SKIP() << "The address sanitizer does the counting";
#else
    // One counter for each thread, so that allocations of other threads don't disturb the count.
    static thread_local int allocations = 0;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++allocations; },
                                              [](const volatile void*) {});
    Game game(FromFile(EveryCell));
    Random random(1);
    for (int move = 0; move < 4; ++move) {
        int before = allocations;
        for (int i = 0; i < 1000; ++i) game.engine.Update();
        // Taken before the move, which does allocate. That the count then rises proves that the
        // hooks work and that a zero here means something.
        int settled = allocations - before;
        ASSERT_TRUE(PlayRandomMove(game, random));
        ASSERT_GT(allocations, before) << "Nothing is counted";
        EXPECT_EQ(settled, 0) << "after move " << move;
    }
#endif
}

} // namespace
} // namespace Tallow::QuillEngine
