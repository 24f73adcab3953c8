/*
 * Plays typed or drawn levels through their stages: the first board, swipes and taps, bonuses,
 * goals, the verdict and the shuffle. A test builds a game, sends touches or requests, and then
 * compares the commands told, the moves left and the chips on the board. Exact lists of commands
 * also show that nothing else happened. Where chance takes part, a test runs over many seeds and
 * checks rules that hold for each board, with `FindFault` as the common check. `LongFall` and
 * `BeginFall` work together to catch a game while its chips still fall.
 */
#include "engine/rules/Mixing.h"
#include "engine/session/Replay.h"
#include "tests/engine/rules/RandomLevels.h"
#include "tests/engine/rules/TypedGame.h"

/// From the first board over the player's moves to the end of the level.
namespace Tallow::QuillEngine {
namespace {

using namespace testing;

// ---- The first board ----

TEST(FirstBoard, HasNoLineAndAMoveWhateverTheLevelFixes) {
    const struct {
        const char *why, *chips, *cells = "";
    } Cases[] = {
        {"given colours to the right of the first column", "* R R * | * B B * | * * * * | * * * *"},
        {"and beneath the first row", "* * * * | R B * * | R B * * | * * * *"},
        {"on both sides, near the edge", "* * * * | * R * R | * * * * | * R * R"},
        {"worms", "* Worm2 Worm2 * | * * * * | * * * * | * * * *"},
        {"a board that seldom has a move by chance", "* * * | * * *"},
    };
    for (auto [why, chips, cells] : Cases)
        for (int seed = 0; seed < 30; ++seed) {
            auto level = Typed(chips, cells, "Colours Red Blue Green");
            level.Seed = seed;
            Game game(level);
            // Reports lines that are ready, gaps beneath entries and chips that aren't at rest.
            // The asserts end the test at the first seed that fails, with its board in the
            // message.
            ASSERT_EQ(FindFault(game), "") << why << "\n" << game.Chips();
            ASSERT_TRUE(IsCombinationsExists(game.Board())) << why << "\n" << game.Chips();
            // The log holds the board as it is after the check.
            level.Seed = seed + 100;
            // The seed differs from the first game's, so equal chips show that they come from the
            // log and not from a new draw.
            ASSERT_EQ(Game(level, CreateReplay(game.Board().log)).Chips(), game.Chips()) << why;
        }
}

TEST(FirstBoard, HidesNoLineUnderGrass) {
    for (int seed = 0; seed < 30; ++seed) {
        auto level = Typed("* * * * * *", "g g g g g g", "Colours Red Blue");
        level.Seed = seed;
        // Grass keeps chips out of matches, so `FindFault` would miss a line here. The text of the
        // chips is searched instead.
        EXPECT_THAT(Game(level).Chips(), Not(ContainsRegex("RRR|BBB")));
    }
}

TEST(FirstBoard, ComesAboutEvenWhenNoColourWillDo) {
    // With one colour, or the same one listed twice, a line can't be avoided. The constructor
    // still has to return with a full board and must not look for a better one without end. An
    // empty list of colours gives red chips.
    EXPECT_EQ(Game(Typed("* * * | * * *", "", "Colours Red")).Chips(), "RRR\nRRR\n");
    EXPECT_EQ(Game(Typed("* * * | * * *", "", "Colours Blue Blue")).Chips(), "BBB\nBBB\n");
    EXPECT_EQ(Game(Typed("* . *", "", "Colours")).Chips(), "R.R\n");
}

TEST(FirstBoard, ThatIsFixedIsNeitherCheckedNorLogged) {
    Game game(Typed("R B G | G R+2 B"));
    EXPECT_EQ(game.Chips(), "RBG\nGRB\n");
    // Two layers typed after the plus come out as layer 3. The log stays empty because no colour
    // was drawn: the text has no `*`.
    EXPECT_EQ(game.Board().Slot({1, 1})->layer(), 3);
    EXPECT_THAT(game.Board().log.StartedColors, IsEmpty());
}

TEST(FirstBoard, KeepsTheRequiredHoneyAndDrawsTheRest) {
    auto cells = [](int count, int seed) {
        // Three combs of two by two cells lie side by side. The `q` marks the middle one as
        // required.
        auto level = Typed("* * * * * * | * * * * * *", "t n q n t n | n b n b n b",
                           Format("CollectHoney Honey {0}", count),
                           "t Honey TopLeft / Wax 1\nq Honey Required / Wax 1\nn Honey Normal / Wax 1\nb "
                           "Honey BottomRight / Wax 1");
        level.Seed = seed;
        Game game(level);
        std::string kept;
        // Where honey stays, the cell's child has a child of its own, and where it was dropped
        // there is one child less. The lower row shows each comb as two letters.
        for (int x = 0; x < 6; ++x)
            kept += game.Board().Cell({x, 1})->childCell()->hasChildCell() ? 'h' : '.';
        return kept;
    };
    // One comb is wanted, and the required one in columns 2 and 3 is enough.
    EXPECT_EQ(cells(1, 0), "..hh..");
    std::set<std::string> drawn;
    // Two are wanted: the middle comb and one neighbour, left or right by chance. Twelve seeds
    // have to bring both outcomes and never the two outer combs without the middle one.
    for (int seed = 0; seed < 12; ++seed) drawn.insert(cells(2, seed));
    EXPECT_THAT(drawn, UnorderedElementsAre("hhhh..", "..hhhh"));
    EXPECT_EQ(cells(4, 0), "hhhhhh") << "too little honey: all stays";
}

// ---- Moves ----

TEST(Moves, WhatASwipeDoesAndCosts) {
    const std::string Swap = "SwitchSlotsCommand {0,0} {1,0}", Back = "SwitchSlotsCommand {1,0} {0,0}",
                      Blocked = "FenceSlotsCommand {0,0}";
    const struct {
        const char *why, *chips;
        // The complete list. An empty one means that the swipe isn't answered at all, while a
        // blocked one is told as `FenceSlotsCommand`.
        std::vector<std::string> told;
        int cost = 0;
        const char* cells = "";
    } Cases[] = {
        {"no line", "R B Rainbow", {Swap, Back}},
        {"a line", "R B R R Rainbow", {Swap, "DestroyItemsCommand {1,0} {2,0} {3,0}"}, 1},
        {"into an empty place", "R - R R Rainbow", {Swap, "DestroyItemsCommand {1,0} {2,0} {3,0}"}, 1},
        {"and back from it", "R - Rainbow", {Swap, Back}},
        {"an iced chip", "R+1 B R R", {}},
        {"onto an iced chip", "R B+1 R R", {Blocked}},
        {"into a hole", "R . R R", {Blocked}},
        {"off the board", "R", {Blocked}},
        {"out of a rope", "R B R R", {Blocked}, 0, "r . . ."},
        {"into a rope", "R B R R", {Blocked}, 0, ". r . ."},
        {"over the neighbour's fence", "R B R R", {Blocked}, 0, ". f . ."},
        {"also into an empty place", "R - R R", {Blocked}, 0, ". f . ."},
        {"a rainbow on an egg", "Rainbow Egg", {Swap, Back}, 1},
    };
    for (auto& [why, chips, told, cost, cells] : Cases) {
        // The fence stands on the left of its cell. Typed at {1,0}, it lies between the two
        // places, although the swipe starts in the other cell.
        TypedGame game(Typed(chips, cells, "", "f Fence Left"));
        game.Swipe({0, 0}, {1, 0});
        EXPECT_EQ(game.Told(), told) << why;
        // A typed game starts with 10 moves here. The rainbow on an egg is told there and back
        // like a swap without a line, yet it costs a move, so the cost can't be read from the
        // commands.
        EXPECT_EQ(game.Moves(), 10 - cost) << why;
        EXPECT_EQ(game.Board().contexts.game.isMoveEnd(), cost > 0) << why;
    }
}

TEST(Moves, ADoubleTapSetsOffOnlyAFreeSpecialChip) {
    TypedGame game(Typed("R . Petard+1 . Petard . Petard", ". _ . _ r _ ."));
    // A plain chip, a hole, an iced petard and a roped one: none of these taps may cost a move.
    for (int x : {0, 1, 2, 4}) game.DoubleTap({x, 0});
    EXPECT_EQ(game.Moves(), 10);
    game.DoubleTap({6, 0});
    EXPECT_EQ(game.Moves(), 9);
}

/// A long fall with a special chip and a nut beside it.
QuillConfig LongFall(const char* head) {
    // Column 0 has two empty places at its bottom, which gives the fall its length. Holes part the
    // columns, so the first petard reaches neither the one at {2,0} nor the nut at {4,0}.
    return Typed("Petard . Petard . Nut | R . . . . | G . . . . | - . . . . | - . . . .", "", head);
}

// Runs a single update after the touch, so the caller goes on while chips fall. A failed assert
// leaves this helper, not the test that called it.
void BeginFall(Game& game) {
    game.touch->Do(TouchFieldType::DoubleClick, {0, 0});
    game.Update();
    ASSERT_FALSE(IsQuiet(game.Board()));
}

TEST(Moves, AreNotTakenAmongFallingChips) {
    // With one move the second tap also lacks a move; with five only the fall can stop it, and 5 -
    // 1 = 4 have to be left, not 3.
    for (int moves : {1, 5}) {
        TypedGame game(LongFall(moves == 1 ? "MoveLimit 1" : "MoveLimit 5"));
        BeginFall(game);
        game.DoubleTap({2, 0});
        EXPECT_EQ(game.Moves(), moves - 1);
    }
}

TEST(Moves, AreNotTakenWhenNoneIsLeft) {
    TypedGame game(Typed("Petard R B R R"));
    game.Send(Requests::SetMovesCommand{0});
    // Both inputs would work with moves left: the petard is free, and the swipe would line up reds
    // in columns 2 to 4.
    game.DoubleTap({0, 0});
    game.Swipe({1, 0}, {2, 0});
    EXPECT_THAT(game.Told(), IsEmpty());
    EXPECT_EQ(game.Moves(), 0);
}

TEST(Moves, ABubbleAddsItsOwnInTime) {
    TypedGame game(Typed("Petard Bubble3 Rainbow", "", "MoveLimit 1"));
    game.DoubleTap({0, 0});
    // The tap takes the last move, 1 - 1 = 0, and the blast hits the bubble beside it, 0 + 3 = 3.
    // The level must not be judged while the count stands at 0.
    EXPECT_EQ(game.Moves(), 3);
    EXPECT_FALSE(game.Result());
}

// ---- Bonuses ----

/// How the forced commands end the highlight.
std::vector<BonusResult> TakeBonusResults(Game& game) {
    std::vector<BonusResult> results;
    // Takes forced commands until none is left and drops those of other types, so a second call
    // finds nothing from before.
    while (auto command = game.engine.Commands().GetForced())
        if (auto* end = command->As<RemoveHighlightBonusCommand>()) results.push_back(end->Result);
    return results;
}

TEST(BonusInput, OneTapCountsAndNothingElseForHalfASecond) {
    TypedGame game(Typed("R . B . Petard"));
    int used = 0;
    game.engine.Events().OnBonusUsed += [&](BonusType) { ++used; };
    game.Send(Requests::UseBonusCommand{BonusType::Hammer});
    // While places are highlighted, a double tap doesn't set the petard off; the picture below
    // still shows it.
    game.DoubleTap({4, 0});
    // The count starts before the tap that uses the hammer. The second tap and the second request
    // then fall into the wait of 31 updates and change nothing.
    int tapped = game.updates;
    game.Tap({0, 0});
    game.Tap({2, 0});
    game.Send(Requests::UseBonusCommand{BonusType::Hammer});
    while (game.Board().contexts.game.hasHighlightIndexes()) game.Update();

    EXPECT_EQ(game.updates - tapped, 31);
    EXPECT_EQ(game.Picture(), "..B.*");
    EXPECT_EQ(used, 1);
    EXPECT_EQ(game.Moves(), 10);
    EXPECT_THAT(TakeBonusResults(game), ElementsAre(BonusResult::Applied));
}

TEST(BonusInput, OnlyWhatIsLeftOfTheSharedListCanBeTapped) {
    TypedGame game(Typed("R . B . Petard"));
    // The command shares its list of places with the engine. Once {2,0} alone is written into it,
    // the tap on the red chip is refused and only the blue one goes.
    game.Send(Requests::UseBonusCommand{BonusType::Hammer});
    *game.engine.Commands().GetForced()->As<HighlightBonusCommand>()->Indexes = {{2, 0}};
    game.Tap({0, 0});
    game.Tap({2, 0});
    EXPECT_EQ(game.Picture(), "R...*");
}

TEST(BonusInput, ATargetThatIsGoneCancelsIt) {
    TypedGame game(Typed("R . Petard"));
    game.Send(Requests::UseBonusCommand{BonusType::Hammer});
    // The chip changes after its place was highlighted, so the tap meets a listed place that is no
    // target any more. The bonus then ends without being used or logged.
    game.Send(Requests::ChangeSlotCommand{SlotType::Egg, Index2D{0, 0}});
    game.engine.Events().OnBonusUsed += [](BonusType) { FAIL(); };
    game.Tap({0, 0});
    EXPECT_THAT(TakeBonusResults(game), ElementsAre(BonusResult::Cancel));
    EXPECT_THAT(game.Board().log.Bonuses, IsEmpty());
    EXPECT_FALSE(game.Board().contexts.game.hasHighlightIndexes());
}

TEST(BonusInput, ATapDuringTheLastFallCanStillWin) {
    TypedGame game(LongFall("MoveLimit 1\nCollectSlot Nut 1"));
    game.engine.SendCommand(Requests::UseBonusCommand{BonusType::Hammer});
    BeginFall(game);
    // The only move went into the fall and the nut is still missing. The verdict waits until the
    // board rests, so this tap still counts.
    game.Tap({4, 0});
    EXPECT_EQ(game.Result(), GameResult::Win);
}

// ---- Goals and the end ----

TEST(End, ComesOnceWhenTheBoardHasSettled) {
    // Two goals for red, 3 and 2, are both reached by three chips: each chip counts for both, and
    // five aren't needed.
    const struct {
        const char *why, *head, *chips, *end, *cells = "";
    } Cases[] = {
        {"the last move wins", "CollectColor Red 3", "R B R R Rainbow", "Win 0"},
        {"one is missing", "CollectColor Red 4", "R B R R Rainbow", "Lose 0"},
        {"goals of one colour count together", "CollectColor Red 3\nCollectColor Red 2", "R B R R Rainbow",
         "Win 0"},
        {"all goals must be reached", "CollectColor Red 3\nCollectColor Blue 1", "R B R R Rainbow", "Lose 0"},
        {"a cascade after the last move counts", "CollectColor Green 3",
         "R B R R . | . . . G . | . G G - Rainbow", "Win 0"},
        {"cells, chips and ice", "CollectCell Ground 1\nCollectSlot Nut 1\nCollectSlot Ice 1",
         "R B R+1 R Nut Rainbow", "Win 0", ". d . . . ."},
        {"a worm counts as it loses its skin", "CollectSlot Worm 1", "R B R Worm2 Rainbow", "Win 0"},
        {"a move that destroys nothing", "", "Rainbow Egg", "Lose 0"},
        {"a cascade that destroys nothing", "CollectSlot Ice 3",
         "R B R R . | . . . G+1 . | . G+1 G+1 - Rainbow", "Win 0"},
    };
    for (auto [why, head, chips, end, cells] : Cases) {
        // With one move the swipe is also the last, so each case has to end in a verdict.
        TypedGame game(Typed(chips, cells, std::string("MoveLimit 1\n") + head));
        game.Swipe({0, 0}, {1, 0});
        auto told = game.Told();
        EXPECT_THAT(told, Contains(StartsWith("EndGameCommand")).Times(1)) << why;
        EXPECT_EQ(told.back(), std::string("EndGameCommand ") + end) << why;
    }
}

TEST(End, AskedForDuringAFallIsToldAfterIt) {
    TypedGame game(LongFall("MoveLimit 5"));
    BeginFall(game);
    game.Send(Requests::WinCommand{});
    auto told = game.Told();
    EXPECT_THAT(told, Contains(StartsWith("EndGameCommand")).Times(1));
    EXPECT_THAT(told.back(), StartsWith("EndGameCommand Win"));
}

TEST(Goals, GrowFillAndAreRestored) {
    TypedGame game(Typed("R", "", "CollectCell Water 2 growing\nCollectCell Grass 2\nFillField Wheat 1"));
    auto& events = game.engine.Events();
    // What each goal still lacks, in the order of the list. A goal that is reached leaves the
    // list, which is why the last check finds two numbers.
    auto missing = [&] {
        std::vector<int> counts;
        for (auto* goal : game.Board().goals) counts.push_back(goal->goalCount() - goal->goalCollected());
        return counts;
    };
    // The growing water goal rises from 2 to 3. Collected wheat leaves the field at 1, since that
    // goal waits for wheat to be created. Grass falls from 2 to 1.
    events.OnCellCreated.Raise(CellType::Water);
    events.OnCellCollected.Raise(CellType::Wheat);
    events.OnCellCollected.Raise(CellType::Grass);
    EXPECT_THAT(missing(), ElementsAre(3, 1, 1));
    events.OnCellCreated.Raise(CellType::Wheat);
    // The grass goal, second in the list, goes back to 0 collected and lacks 2 again.
    events.OnGoalRestore.Raise(game.Board().goals.Entities()[1]->creationIndex(), 0);
    EXPECT_THAT(missing(), ElementsAre(3, 2));
}

TEST(Goals, EggsComeUntilAllAreCollected) {
    for (int bought : {0, 5}) { // they put off no egg
        TypedGame game(
            Typed("- . Petard . Petard . Petard . Petard . Petard . Rainbow | - . . . . . . . . . . . .",
                  "e _ . _ . _ . _ . _ . _ . | u _ _ _ _ _ _ _ _ _ _ _ _",
                  "CollectItem Egg 2\nMaxItemsOnScreen 1\nMovesBeforeItem 2", "e Entry Egg"));
        std::vector<int> collectedAt;
        game.engine.Events().OnDropItemCollected += [&](DropItem) { collectedAt.push_back(game.Moves()); };
        // Each petard stands apart and serves as one move. An egg reaches the basket after two of
        // them, at 10 - 2 = 8 moves left, and the next one after two more.
        for (int x = 2; x <= 10; x += 2) {
            game.DoubleTap({x, 0});
            // Bought after the second tap, five moves raise the count from 8 to 13. Two taps later
            // it is 11 = 6 + 5, so the second egg takes no more taps than without them.
            if (x == 4) game.Send(Requests::AddMovesCommand{bought});
        }
        EXPECT_THAT(collectedAt, ElementsAre(8, 6 + bought));
        EXPECT_EQ(game.Result(), GameResult::Win);
    }
}

TEST(FinalBlast, GoesOnWhileSpecialChipsAreLeft) {
    // The first blast frees the second chip; the last is locked for good.
    TypedGame game(Typed("Petard Petard Bubble3 . Rainbow . Bomb", ". r . _ . _ r"));
    // The petard at {0,0} breaks the rope beside it, and the freed one goes off next and takes the
    // bubble, which adds no moves here. Nothing reaches the bomb's rope, so the blast has to end
    // with the bomb in place.
    game.Send(Requests::ActivateCrossBoostersCommand{});
    game.Settle();
    EXPECT_EQ(game.Picture(), "....*.*");
    EXPECT_EQ(game.Moves(), 10);
}

// ---- The shuffle ----

TEST(ValidMoves, AreFoundInEveryPattern) {
    const struct {
        const char* chips;
        // Empty when there is no move. Two equal places stand for a special chip that goes off
        // where it lies.
        std::optional<std::pair<Index2D, Index2D>> move;
        const char* cells = "";
    } Cases[] = {
        {"R . . | B R R", {{{0, 0}, {0, 1}}}},
        {"R R B R", {{{3, 0}, {2, 0}}}},
        {"R B | . R | . R", {{{0, 0}, {1, 0}}}},
        {"R | R | B | R", {{{0, 3}, {0, 2}}}},
        {"R B R | . R .", {{{1, 1}, {1, 0}}}},
        {". R | R B | . R", {{{0, 1}, {1, 1}}}},
        {"R+1 R B R", {{{3, 0}, {2, 0}}}, ". r . ."},
        {"R Bomb", {{{1, 0}, {1, 0}}}},
        {"R R B+1 R", {}},
        {"R R B R+1", {}},
        {"R R B R", {}, ". . r ."},
        {"R R B R", {}, "g . . ."},
        {"R R B R", {}, ". . . f"},
        {"Bomb+1 Bomb", {}, ". r"},
    };
    for (auto [chips, move, cells] : Cases) {
        Game game(Typed(chips, cells, "", "f Fence Left"));
        std::optional<std::pair<Index2D, Index2D>> found;
        // `found` keeps the last pair listed. `IsCombinationsExists` has to agree with the list on
        // whether there is one at all.
        for (auto [from, to] : GetAllValidMoves(game.Board(), game.Board().chips.Entities()))
            found = {from, to};
        EXPECT_EQ(found, move) << chips << " on " << cells;
        EXPECT_EQ(IsCombinationsExists(game.Board()), move.has_value()) << chips << " on " << cells;
    }
}

TEST(Shuffle, FollowsAMoveThatLeavesNoneAndMakesOneButNoLine) {
    for (int seed = 0; seed < 40; ++seed) {
        auto level = Typed("Petard . . . . | . . . . . | R B G R B | G Y P+1 Y L | B R L G R",
                           ". _ _ _ _ | _ _ _ _ _ | . . . . . | . . . . r | . . . . .");
        level.Seed = seed;
        Game game(level);
        Screen screen(game);
        // Holes cut the petard off from the chips below, so it only makes the move after which the
        // board is looked at.
        game.DoubleTap({0, 0});
        ASSERT_EQ(screen.CatchUp() + FindFault(game), "") << game.Chips();
        ASSERT_EQ(screen.Shuffles, 1);
        ASSERT_TRUE(IsCombinationsExists(game.Board())) << game.Chips();
        // Row 3 has to keep P under its ice in column 2 and L in its rope in column 4, wherever
        // the other chips went.
        ASSERT_THAT(game.Chips(), ContainsRegex("\n..P.L\n")) << "ice and ropes hold their chips";
    }
}

TEST(Shuffle, FindsABoardWithoutLinesWhereChanceAloneHardlyEverWould) {
    for (int seed = 0; seed < 20; ++seed) {
        QuillConfig level = MakeOpenLevel();
        level.Metadata.Colours = {0, 1, 2};
        level.Seed = seed;
        TypedGame game(level);
        // Asks for the shuffle directly, without a move that leads to it.
        game.Send(Requests::MixCommand{});
        ASSERT_THAT(game.Told(), Contains(StartsWith("MixingSlotsCommand done")));
        ASSERT_EQ(FindFault(game), "") << game.Chips();
        ASSERT_TRUE(IsCombinationsExists(game.Board())) << game.Chips();
    }
}

TEST(Shuffle, ThatCantHelpIsToldAsFailed) {
    // Two reds and two blues can't make a line of three, and nuts and eggs have no colour to
    // match.
    for (const char* chips : {"Petard . R R B B", "Petard . Nut Nut Egg Egg"}) {
        TypedGame game(Typed(chips));
        // Without column 0, where the petard is gone afterwards. The others have to stay as they
        // were when the shuffle fails.
        std::string rest = game.Picture().substr(1);
        game.DoubleTap({0, 0});
        EXPECT_THAT(game.Told(), Contains(StartsWith("MixingSlotsCommand failed")).Times(1));
        EXPECT_EQ(game.Picture(), "." + rest);
        EXPECT_FALSE(CanMix(game.Board()));
    }
}

} // namespace
} // namespace Tallow::QuillEngine
