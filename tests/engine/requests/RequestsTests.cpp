/*
 * Sends requests to a whole engine and checks what becomes of them: the board, the queue and the
 * forced command, the moves told to the game, and the session log. The fixture starts a level and
 * drains its queue; Send then hands over a request and runs one update. Resulting commands stay
 * queued until a test takes them, in the order in which they came. What needs longer, such as
 * blasts and game results, gets a fixed number of further updates.
 */
#include "engine/QuillEngine.h"
#include "engine/level/LevelText.h"
#include "platform/core/Json.h"

#include <gmock/gmock.h>

namespace Tallow::QuillEngine {
namespace {

using namespace Requests;
using testing::ElementsAre;

/// A small board without a ready line. Swapping the right green chip of the first row down makes three.
constexpr const char* Field = R"(MoveLimit 10
BuildingType None
Colours Red Blue Green Yellow
CollectColor Red 100
cells
  v v v v v
  . . . . .
  . . . . .
where
  v Entry Slots
chips
  B R Y G Y
  Y G G R B
  B Y B Y R
)";

class RequestsTest : public testing::Test {
protected:
    // Starts the default level, so a test calls Begin or BeginWith only for another level or a
    // player. Doing so replaces the engine together with its queue.
    RequestsTest() { Begin(); }

    static QuillConfig Level(std::string_view text = Field) {
        QuillConfig level = ReadLevelText(text);
        // A fixed seed repeats the same draws on every run.
        level.Seed = 1;
        return level;
    }
    /// A level of these cells and chips.
    void BeginWith(const std::string& maps) {
        Begin(nullptr,
              "MoveLimit 10\nBuildingType None\nColours Red Blue Green\nCollectColor Red 100\n" + maps);
    }
    // Starts a level without touch input. The listener is added before Start, and what it hears up
    // to the end of the first update is thrown away along with the opening commands, so that a
    // test sees just what its own requests bring about.
    void Begin(std::shared_ptr<Player> player = nullptr, std::string_view text = Field) {
        engine = std::make_unique<Engine>(Level(text), nullptr, player);
        engine->Events().OnMove.Add([this](int left) { moves.push_back(left); });
        engine->Start();
        engine->Update();
        while (!engine->Commands().IsFree()) engine->Commands().Dequeue();
        moves.clear();
    }
    void Send(const RequestCommand& request) {
        engine->SendCommand(request);
        engine->Update();
    }
    const Services& Board() { return engine->State(); }
    SlotType TypeAt(int x, int y) { return Board().Slot({x, y})->slotType(); }
    // Takes the front command off the queue, or gives null when the queue is empty. A call removes
    // what it returns, so a test has to ask in the order of queueing.
    template <class T>
    Shared<T> Next() {
        return engine->Commands().IsFree() ? nullptr : Shared<T>(engine->Commands().Dequeue()->As<T>());
    }

    std::unique_ptr<Engine> engine;
    std::vector<int> moves; // as the game was told
};

TEST_F(RequestsTest, MovesOfOneUpdateAreAddedUp) {
    // No update follows the first request, so both are handled in the same one: 10 + 2 + 3 is told
    // once, as 15. Adding 0 tells nothing.
    engine->SendCommand(AddMovesCommand{2});
    Send(AddMovesCommand{3});
    EXPECT_THAT(moves, ElementsAre(15));
    Send(AddMovesCommand{0});
    Send(SetMovesCommand{4});
    EXPECT_THAT(moves, ElementsAre(15, 4));
    EXPECT_EQ(Board().contexts.command.Count(), 0);
}

TEST_F(RequestsTest, ALostLevelGoesOnWithMoreMoves) {
    auto player = std::make_shared<Player>();
    player->Moves = {MovesData({3, 0}, {3, 1})};
    Begin(player);
    // With a single move left, the recorded swap uses up the last one and the level ends.
    Send(SetMovesCommand{1});
    Send(NextMoveCommand{});
    for (int i = 0; i < 100; ++i) engine->Update();
    ASSERT_TRUE(Board().contexts.game.hasGameResult());
    // Setting the moves keeps the result, while adding some takes it back. The 3 set here still
    // count, so 3 + 2 gives 5.
    Send(SetMovesCommand{3});
    EXPECT_TRUE(Board().contexts.game.hasGameResult());
    Send(AddMovesCommand{2});
    EXPECT_FALSE(Board().contexts.game.hasGameResult());
    EXPECT_EQ(moves.back(), 5);
}

TEST_F(RequestsTest, BoostersStandWhereTheyAreGivenOrFindAPlace) {
    engine->SendCommand(Requests::SetBoostersCommand{{{SlotType::Bomb, Index2D{2, 1}}}, {}});
    // All places but {4, 2} go on the list of those to leave out, so the rainbow, which names no
    // place, has just one to go to.
    std::vector<Index2D> all;
    for (int x = 0; x < 5; ++x)
        for (int y = 0; y < 3; ++y)
            if (x != 4 || y != 2) all.push_back({x, y});
    Send(Requests::SetBoostersCommand{{{SlotType::Rainbow, {}}}, all});
    EXPECT_EQ(TypeAt(2, 1), SlotType::Bomb);
    EXPECT_EQ(TypeAt(4, 2), SlotType::Rainbow);
    // The qualifier is needed: the request and the command queued for it share a name, and
    // Requests is opened above.
    auto command = Next<QuillEngine::SetBoostersCommand>();
    ASSERT_TRUE(command);
    // Both requests fell into the same update and so share one command.
    EXPECT_EQ(command->Slots.size(), 2u);
    EXPECT_EQ(engine->SessionLogger().BonusesOnStart,
              (std::vector<CheatData>{{SlotType::Bomb, 2, 1}, {SlotType::Rainbow, 4, 2}}));
}

TEST_F(RequestsTest, ABoosterClearsItsPlace) {
    BeginWith("cells\n r . .\nwhere\n r Rope 2\nchips\n R+2 B G");
    std::string collected;
    engine->Events().OnSlotCollected.Add([&](SlotType type, Index2D) { collected += EnumName(type) + " "; });
    engine->Events().OnCellCollected.Add([&](CellType type) { collected += EnumName(type) + " "; });
    // The named place is also on the list of those to leave out, and is used all the same.
    Send(Requests::SetBoostersCommand{{{SlotType::Bomb, Index2D{0, 0}}}, {{0, 0}}});
    // The two layers of ice go one by one, then the chip, then the two layers of rope.
    EXPECT_EQ(collected, "Ice Ice Ordinary Rope Rope ");
    auto cleared = Next<DestroyCellChildCommand>();
    ASSERT_TRUE(cleared);
    // Both layers of the rope are in one command, which is queued ahead of the one that places the
    // bomb.
    EXPECT_EQ(cleared->Count, 2);
    EXPECT_TRUE(Next<QuillEngine::SetBoostersCommand>());
    EXPECT_EQ(TypeAt(0, 0), SlotType::Bomb);
}

TEST_F(RequestsTest, ARainbowIsThrownWhereItCanBeUsed) {
    // Only the green chip at 4 will do: the red one has nothing but a hole beside it, the blue one
    // is iced, and the other two are no ordinary chips.
    BeginWith("cells\n . _ . . . .\nchips\n R . B+1 Bomb G Nut");
    Send(ThrowRainbowCommand{});
    auto command = Next<AddRainbowCommand>();
    ASSERT_TRUE(command);
    EXPECT_EQ(command->Index, (Index2D{4, 0}));
    EXPECT_EQ(TypeAt(4, 0), SlotType::Rainbow);
    Send(ThrowRainbowCommand{}); // no place is left
    // Cheats are filed under the number of moves left, still 10 here. The second throw changed
    // nothing and so has no entry.
    EXPECT_EQ(engine->SessionLogger().Cheats.at(10), (std::vector<CheatData>{{SlotType::Rainbow, 4, 0}}));
}

TEST_F(RequestsTest, AWormGivesWayOnlyWhereNoOtherChipIsAndWinsTheLevel) {
    const RequestCommand requests[] = {ThrowRainbowCommand{},
                                       Requests::ChangeSlotCommand{SlotType::Petard, {}, false}};
    for (auto& request : requests) {
        Begin(nullptr, "MoveLimit 9\nBuildingType None\nColours Red Blue\nCollectSlot Worm 1\ncells\n . . .\n"
                       "chips\n Worm2 B Worm3");
        // The first request takes the ordinary chip between the worms. When it is sent again only
        // worms are left beside the special chip, so one of them has to go, which meets the goal
        // of one and ends the level.
        for (bool isWormNext : {false, true}) {
            Send(request);
            for (int i = 0; i < 5; ++i) engine->Update();
            EXPECT_TRUE(Board().Slot({1, 0})->isSpecial());
            EXPECT_EQ(Board().contexts.game.hasGameResult(), isWormNext);
        }
    }
}

TEST_F(RequestsTest, AnEggThatGivesWayIsCollected) {
    Begin(nullptr, "MoveLimit 9\nBuildingType None\nColours Red Blue\nCollectItem Egg 1\ncells\n . .\n"
                   "chips\n Egg B");
    // The egg is the only goal, so putting a bomb in its place ends the level.
    Send(Requests::SetBoostersCommand{{{SlotType::Bomb, Index2D{0, 0}}}, {}});
    for (int i = 0; i < 5; ++i) engine->Update();
    EXPECT_TRUE(Board().contexts.game.hasGameResult());
}

TEST_F(RequestsTest, NoChipGoesWhereThereIsNoCell) {
    BeginWith("cells\n . _ .\nchips\n R . B");
    // A hole, a place beyond the last column, and None.
    for (Index2D place : {Index2D{1, 0}, Index2D{3, 0}, Index2D::None}) {
        Send(ThrowRainbowCommand{place});
        Send(Requests::SetBoostersCommand{{{SlotType::Bomb, place}}, {}});
    }
    // This is a count: it shows that no chip was added, not that the two are still the same.
    EXPECT_EQ(Board().chips.Count(), 2);
}

TEST_F(RequestsTest, ASecondRequestForABonusCancelsTheFirst) {
    // The answer to a bonus request is a forced command, held apart from the queue.
    Send(UseBonusCommand{BonusType::Hammer});
    EXPECT_TRUE(engine->Commands().GetForced()->Is<HighlightBonusCommand>());
    // Asking for another bonus while one is aimed puts the first away. The broom isn't aimed in
    // its stead, as no place stays highlighted.
    Send(UseBonusCommand{BonusType::Broom});
    EXPECT_EQ(engine->Commands().GetForced()->As<RemoveHighlightBonusCommand>()->Result, BonusResult::Cancel);
    EXPECT_FALSE(Board().contexts.game.hasHighlightIndexes());

    // Two holes leave the hammer nothing to hit, so the request is cancelled at once.
    BeginWith("cells\n _ _");
    Send(UseBonusCommand{BonusType::Hammer});
    EXPECT_TRUE(engine->Commands().GetForced()->Is<BonusCancelCommand>());
    EXPECT_FALSE(Board().contexts.game.hasHighlightIndexes());
}

TEST_F(RequestsTest, AShuffleNeedsThreeChipsOfAColour) {
    // Each of the four colours has enough chips here; red and green have exactly three.
    Send(MixCommand{});
    EXPECT_TRUE(Next<MixingSlotsCommand>());
    EXPECT_TRUE(engine->SessionLogger().MixingData.empty());
    // Two red and two blue chips: no colour reaches three, so nothing is queued.
    BeginWith("cells\n . . . . .\nchips\n R R B B Bomb+1");
    Send(MixCommand{});
    EXPECT_TRUE(engine->Commands().IsFree());
}

TEST_F(RequestsTest, AnAdvantageCountsOnlyWhenItRemovedSomething) {
    // The default level has nothing that either advantage could remove, so there is no command and
    // no mark in the log.
    Send(ApplyAdvantageCommand{AdvantageType::KitchenAdvantage});
    Send(ApplyAdvantageCommand{AdvantageType::Hawk});
    EXPECT_TRUE(engine->Commands().IsFree());
    EXPECT_FALSE(engine->SessionLogger().WithAdvantage);
    BeginWith("cells\n . . .\n m m m\nwhere\n m Mouse Top, Bottom");
    Send(ApplyAdvantageCommand{AdvantageType::Hawk});
    engine->Update(); // it waits for a board at rest
    EXPECT_TRUE(Next<DestroyItemsCommand>());
    EXPECT_TRUE(engine->SessionLogger().WithAdvantage);
}

TEST_F(RequestsTest, RainbowsGoOffOnlyWhenAskedFor) {
    // No entry refills this row, so a place found empty later means that its chip has gone off.
    BeginWith("cells\n . . . . . . r\nwhere\n r Rope 1\nchips\n Rainbow R B Petard G B Bomb");
    // This sets off the petard at 3; the rainbow at 0 waits for a request of its own.
    Send(ActivateCrossBoostersCommand{});
    for (int i = 0; i < 20; ++i) engine->Update();
    EXPECT_FALSE(Board().Slot({3, 0}));
    ASSERT_TRUE(Board().Slot({0, 0}));
    Send(ActivateRainbowCommand{});
    for (int i = 0; i < 20; ++i) engine->Update();
    EXPECT_FALSE(Board().Slot({0, 0}));
    EXPECT_TRUE(Board().Slot({6, 0})); // tied
}

TEST_F(RequestsTest, OnlyAForcedChangeGoesAheadOfTheQueue) {
    Send(Requests::ChangeSlotCommand{SlotType::Nut, Index2D{0, 0}, true});
    EXPECT_TRUE(engine->Commands().IsFree());
    EXPECT_TRUE(engine->Commands().GetForced()->Is<QuillEngine::ChangeSlotCommand>());
    Send(Requests::ChangeSlotCommand{SlotType::Ordinary, Index2D{0, 0}, false});
    Send(Requests::ChangeSlotCommand{SlotType::Nut, Index2D{7, 7}, false}); // no chip there
    auto command = Next<QuillEngine::ChangeSlotCommand>();
    ASSERT_TRUE(command);
    EXPECT_EQ(command->Slot.SlotType, SlotType::Ordinary);
    EXPECT_TRUE(engine->Commands().IsFree());
    // The forced change and the queued one are both logged at 10 moves, the one for {7, 7} is not.
    EXPECT_EQ(engine->SessionLogger().Cheats.at(10).size(), 2u);
}

TEST_F(RequestsTest, AHintShowsAMoveAndLeavesTheBoard) {
    auto colors = [&] {
        std::vector<SlotColor> list;
        for (auto* chip : Board().chips) list.push_back(Board().Slot(chip->position())->slotColor());
        return list;
    };
    auto before = colors();
    Send(Requests::HelpCommand{});
    EXPECT_EQ(colors(), before);
    auto forced = engine->Commands().GetForced();
    ASSERT_TRUE(forced && forced->Is<QuillEngine::HelpCommand>());
    auto* hint = forced->As<QuillEngine::HelpCommand>();
    // A swap joins two neighbours, and a line takes at least three chips.
    EXPECT_EQ(Distance(hint->From, hint->To), 1);
    EXPECT_GE(hint->Indexes.size(), 3u);
}

TEST_F(RequestsTest, WithoutASwapTheHintIsASpecialChipThatCanGoOff) {
    // No swap makes a line here. Of the three bombs the first is iced and the second tied, so the
    // hint can only point to the third.
    BeginWith("cells\n . r . . .\nwhere\n r Rope 1\nchips\n Bomb+1 Bomb Bomb R B");
    Send(Requests::HelpCommand{});
    auto forced = engine->Commands().GetForced();
    ASSERT_TRUE(forced && forced->Is<HelpSpecialCommand>());
    EXPECT_EQ(forced->As<HelpSpecialCommand>()->Index, (Index2D{2, 0}));
}

TEST_F(RequestsTest, TheFinalBlastSpreadsSpecials) {
    // The picks go round the chips not yet taken, counting from 0. For 3 of 15 the step is 5:
    // position 5 is chip 5, position 10 of the 14 left is chip 11, and 15 runs past the 13 left
    // and wraps to position 2, chip 2. A count of 15 or more takes every chip in order.
    struct {
        int count;
        std::vector<int> places; // of the fifteen chips, column by column
        std::string types;
    } cases[] = {
        {0, {}, ""},
        {3, {5, 11, 2}, "BPB"}, // every fifth of those that are left
        {4, {4, 9, 14, 5}, "PBPB"},
        {15, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14}, "PBPBPBPBPBPBPBP"},
        {20, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14}, "PBPBPBPBPBPBPBP"},
    };
    for (auto& [count, places, types] : cases) {
        Begin();
        Send(ActivateFinalBlastCommand{count, SlotType::Petard, SlotType::Bomb});
        std::vector<int> changed;
        std::string made;
        // Without a command both lists stay empty, which is what a count of 0 expects.
        if (auto command = Next<AddFinalBlastSlotsCommand>())
            for (auto& slot : command->Slots) {
                // Columns are three high, so {1, 2} is chip 5.
                changed.push_back(slot.Position.x * 3 + slot.Position.y);
                made += EnumName(slot.SlotType)[0];
            }
        EXPECT_EQ(changed, places) << count;
        EXPECT_EQ(made, types) << count;
    }
}

TEST_F(RequestsTest, AGivenColourComesBeforeTheLevels) {
    // White isn't among the level's colours, so a white chip can only come from the function given
    // here. After two answers it gives none, and the level's own colours have to fill the rest.
    int asked = 0;
    engine = std::make_unique<Engine>(
        Level(), nullptr, [&](int) { return ++asked <= 2 ? std::optional(SlotColor::White) : std::nullopt; });
    engine->Start();
    engine->SendCommand(Requests::SetBoostersCommand{{{SlotType::Petard, Index2D{2, 1}}}, {}});
    Send(ActivateCrossBoostersCommand{});
    for (int i = 0; i < 60; ++i) engine->Update();
    // More than two questions show that refilling went on after the given colours had run out.
    EXPECT_GT(asked, 2);
    EXPECT_EQ(std::ranges::count_if(Board().chips,
                                    [](auto* chip) { return chip->slotColor() == SlotColor::White; }),
              2);
}

TEST_F(RequestsTest, ARecordedGameIsPlayedStepByStep) {
    auto player = std::make_shared<Player>();
    player->Moves = {MovesData({3, 0}, {3, 1})};
    // The keys are the moves left at which a cheat is due: the nut at {0, 2} belongs to 10, the
    // one at {1, 2} to 9.
    player->Cheats = {{10, {{SlotType::Nut, 0, 2}}}, {9, {{SlotType::Nut, 1, 2}}}};
    Begin(player);
    Send(NextMoveCommand{});
    EXPECT_EQ(TypeAt(0, 2), SlotType::Nut);
    EXPECT_TRUE(Next<QuillEngine::ChangeSlotCommand>());
    // No second request is sent: the cheat came first, and the same step now goes on to the swap.
    engine->Update();
    EXPECT_THAT(moves, ElementsAre(9));
    // The engine uses up the record it was given. The cheat for 9 moves is still waiting.
    EXPECT_TRUE(player->Moves->empty());
    EXPECT_EQ(player->Cheats.size(), 1u);
}

TEST_F(RequestsTest, ARecordOfMovesAlonePlaysItself) {
    auto player = std::make_shared<Player>();
    // Stands in for NextMoveCommand: updates alone play the record.
    player->IsAutomatic = true;
    player->Moves = {MovesData({3, 0}, {3, 1})};
    Begin(player);
    for (int i = 0; i < 100; ++i) engine->Update();
    EXPECT_THAT(moves, ElementsAre(9));
    // A move played from a record isn't added to the log's own moves.
    EXPECT_TRUE(engine->SessionLogger().Moves.empty());
}

TEST_F(RequestsTest, WhatDoesntFitTheBoardInARecordIsDropped) {
    auto player = std::make_shared<Player>();
    // A swap of a place with itself, one across the right edge, one from outside the board, and
    // then the only one that can be played.
    player->Moves = {MovesData({3, 0}, {3, 0}), MovesData({4, 0}, {5, 0}), MovesData({9, 9}, {0, 0}),
                     MovesData({3, 0}, {3, 1})};
    player->Cheats = {{10, {{SlotType::Nut, 70, 2}}}};
    player->Bonuses = {{10, {}}};
    Begin(player);
    // One request for each recorded move. Had a bad one cost a move, 9 would not be the only
    // number told.
    for (int step = 0; step < 4; ++step) Send(NextMoveCommand{});
    engine->Update();
    EXPECT_THAT(moves, ElementsAre(9));
}

} // namespace
} // namespace Tallow::QuillEngine
