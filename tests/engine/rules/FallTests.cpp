/*
 * Plays tiny levels drawn as text and compares the settled board, the commands told and the log
 * with what the fall should give. WithStarter adds three rows beneath a level; Fall sets off the
 * petard there, waits until the board has settled and cuts the same three rows off the picture, so
 * the two have to be changed together. Tests about commands, timing or the log call Fall first and
 * then read what the game has recorded. Those on baskets and mice check what a chip does where it
 * lands.
 */
#include "engine/rules/Generation.h"
#include "tests/engine/rules/RandomLevels.h"
#include "tests/engine/rules/TypedGame.h"

/// How chips fall, what comes in at the entries and what falling chips set off.
namespace Tallow::QuillEngine {
namespace {

using namespace testing;

/// The same level with a petard beneath its lowest row that is to start the fall, and a rainbow that keeps
/// the board from being shuffled.
QuillConfig WithStarter(std::string chips, std::string cells, std::string where = "", std::string head = "") {
    // Counts the signs of the first row. The space before the bar leaves an empty piece, which
    // must not count as a column.
    auto width = std::ranges::count_if(Split(cells.substr(0, cells.find('|')), ' '),
                                       [](auto& sign) { return !sign.empty(); });
    // The row of holes comes first and parts the level from the starter. Rainbow and petard stand
    // in column 0 with holes beside them: a level two wide gets the cells _ _ | . _ | . _ at its
    // foot.
    for (auto [chip, cell] : {std::pair(" | .", " | _"), {" | Rainbow", " | ."}, {" | Petard", " | ."}}) {
        chips += chip;
        cells += cell;
        for (int x = 1; x < width; ++x) chips += " .", cells += " _";
    }
    return Typed(chips, cells, head, where);
}

/// Lets all fall; the picture is of the level without the starter.
std::string Fall(TypedGame& game) {
    int rows = game.Board().Rows();
    // The petard lies in the last row of column 0.
    game.DoubleTap({0, rows - 1});
    // Each row takes its columns and one separator, and the last separator is dropped. A level of
    // two by two has 5 rows with the starter, so (5 - 3) * 3 - 1 = 5 signs are kept, as in
    // "..|R.".
    return game.Picture().substr(0, size_t((rows - 3) * (game.Board().Cols() + 1) - 1));
}

TEST(Falling, ChipsFindTheirWay) {
    // Neighbouring cases often differ in one point. Beneath an entry the red chip isn't let in
    // from the side, since new chips come from above, which gives RY|BP. With a lock there
    // instead, the green chip can't come down, so the red one slips in, which gives .G|BR.
    const struct {
        const char *why, *chips, *cells, *after, *where = "";
    } Cases[] = {
        {"straight down comes first", "R . | - -", ". _ | . .", "..|R."},
        {"a column keeps its order", "R | B | - | -", ". | . | . | .", ".|.|R|B"},
        {"aside, where nothing comes from above", "R . | B -", ". _ | . .", "..|BR"},
        {"not where a chip comes from above", "- G | R - | B -", ". . | . . | . .", "..|R.|BG"},
        {"nor beneath an entry", "R - | B -", ". v | . .", "RY|BP"},
        {"but beneath a lock", "R G | B -", ". r | . .", ".G|BR"},
        {"a fence beneath turns a chip aside", "R . | - -", "f _ | . .", "..|.R", "f Fence Bottom"},
        {"a fence on top does the same", "R . | - -", ". _ | f .", "..|.R", "f Fence Top"},
        {"fences shut a chip in", "R . | - -", "f _ | . .", "R.|..", "f Fence Right, Bottom"},
        {"or shut it out", "R . | B -", ". _ | . f", "R.|B.", "f Fence Top, Left"},
        {"a wall parts two columns", "R . | B -", "f _ | f .", "R.|B.", "f Fence Right"},
        {"a portal comes before the way down", "R . - | - . -", "i _ o | . _ .", "...|..R",
         "i PortalIn 2:0\no PortalOut"},
        {"unless its exit is taken", "R . B | - . .", "i _ o | . _ _", "..B|R..",
         "i PortalIn 2:0\no PortalOut"},
        {"an entry fills all that it reaches", "- . | - -", "v _ | . .", "L.|PY"},
        {"an entry without anything to bring is no hindrance", "- | R | -", "e | . | .", ".|.|R",
         "e Entry Egg"},
    };
    for (auto [why, chips, cells, after, where] : Cases) {
        TypedGame game(WithStarter(chips, cells, where));
        EXPECT_EQ(Fall(game), after) << why;
    }
}

TEST(Falling, OnlyAChoiceOfSidesIsLogged) {
    // The green chip blocks the left, so one side is open and there is nothing to choose.
    TypedGame one(WithStarter(". R . | G B -", "_ . _ | . . ."));
    EXPECT_EQ(Fall(one), "...|GBR");
    EXPECT_THAT(one.Board().log.DiagonalDirections, IsEmpty());

    // Either side may be taken here, so the expected picture follows the logged direction: blue
    // stays in the middle and red ends on its left or its right.
    TypedGame both(WithStarter(". R . | - B -", "_ . _ | . . ."));
    std::string after = Fall(both);
    ASSERT_THAT(both.Board().log.DiagonalDirections, SizeIs(1));
    EXPECT_EQ(after, both.Board().log.DiagonalDirections[0] == int(DiagonalDirection::BottomLeft)
                         ? "...|RB."
                         : "...|.BR");
}

TEST(Falling, ReachesChipsBeneathTheLowestHole) {
    // The blast clears a place in the top row, while the chip that can fall lies two rows further
    // down. The petard is part of the level, so no starter is added.
    TypedGame game(Typed("Petard Rainbow | . . | R . | - ."));
    game.DoubleTap({0, 0});
    EXPECT_EQ(game.Picture(), ".*|..|..|R.");
}

TEST(Falling, APathIsCutAtItsPortals) {
    TypedGame game(
        WithStarter("R . - | - . - | . . -", ". _ o | i _ . | _ _ .", "i PortalIn 2:0\no PortalOut"));
    Fall(game);
    // One fall is told in parts: down to the entrance, in, out, and then both steps beneath the
    // exit as a single move. PortalIn 2:0 names the exit by column and row. The matcher doesn't
    // check the order of the parts.
    EXPECT_THAT(game.Told(), IsSupersetOf({"MoveSlotCommand {0,0} {0,1}", "PortalInCommand {0,1} {2,0}",
                                           "PortalOutCommand", "MoveSlotCommand {2,0} {2,1} {2,2}"}));
}

TEST(Falling, ACircleThroughAPortalIsBrokenAfterASecond) {
    // With the exit at the top of the column and the entrance at its foot, the red chip falls
    // round and round.
    TypedGame game(WithStarter("R | - | -", "o | . | i", "i PortalIn 0:0\no PortalOut"));
    int before = game.updates;
    Fall(game);
    // The circle takes up some 60 updates; the margin is for the blast and for settling.
    EXPECT_THAT(game.updates - before, AllOf(Gt(60), Lt(80)));
    // Breaking the circle must not leave the entrance locked.
    EXPECT_FALSE(game.Board().Cell({0, 2})->portalPos().isLocked);

    // Whether anything comes down to the place beside the blue chip is a question in a circle too.
    TypedGame open(WithStarter("- . | - B | - G", "o _ | . . | i .", "i PortalIn 0:0\no PortalOut"));
    // The blue chip slips into the empty circle from the side and comes to rest at its foot,
    // beside the green one.
    EXPECT_EQ(Fall(open), "..|..|BG");
}

TEST(Falling, WhatHappensInACircleIsShownInItsLap) {
    struct Case {
        const char *what, *chips, *cells, *where;
    };
    // In the first case the red chip falls from row 0 to row 2, above the iced one in row 3 and
    // the last in row 4, which makes three. A slash puts two things into one cell, as the fence
    // and the portal of the second case.
    for (auto [what, chips, cells, where] : {
             Case{"an iced chip completes a line", "R | - | - | R+1 | R", "o | . | . | i | .",
                  "i PortalIn 0:0\no PortalOut"},
             {"a line waits for its last chip", ". R | . R | . - | R - | . -", "_ . | _ . | _ f | o f | _ i",
              "i Fence Top / PortalIn 0:3\no PortalOut\nf Fence Left"},
         }) {
        Game game(WithStarter(chips, cells, where));
        // Made before the tap, so that it is there for the whole fall.
        Screen screen(game);
        game.DoubleTap({0, game.Board().Rows() - 1});
        EXPECT_EQ(screen.CatchUp(), "") << what;
    }
}

TEST(Refill, ANewChipDropsIntoAnEntryThatItLaterReachesByAPortal) {
    // The cell {0, 0} is an entry and the exit of a portal at once. A new chip starts in row -1,
    // above the board, falls to {0, 1} and from there returns to {0, 0} through the portal.
    TypedGame game(
        WithStarter("- Y Y | - . .", "o . . | i _ _", "i PortalIn 0:0\no Entry Slots / PortalOut"));
    Fall(game);
    EXPECT_THAT(game.Told(),
                IsSupersetOf({"MoveSlotCommand {0,-1} {0,0} {0,1}", "PortalInCommand {0,1} {0,0}"}));
}

TEST(Refill, NewChipsFollowTheOldOnesInTurn) {
    TypedGame game(WithStarter("R | B | - | -", "v | . | . | ."));
    EXPECT_EQ(Fall(game), "Y|P|R|B");
    auto& commands = game.engine.Commands();
    commands.Dequeue(); // the blast
    auto all = commands.Dequeue();
    std::vector<std::tuple<int, int, int>> moves; // the first row, the order, the order at the entry
    // Each series is read by its last command, the move.
    for (auto& serial : all->As<ParallelCommand>()->Commands) {
        auto* move = serial->As<SerialCommand>()->Commands.back()->As<MoveSlotCommand>();
        // Rows from 4 on belong to the starter.
        if (move->SlotIndex.y < 4) moves.push_back({move->SlotIndex.y, move->Order, move->EntryOrder});
    }
    // The lowest chip goes first: blue from row 1, then red from row 0. The two new ones both
    // start in row -1 and are told apart by their order at the entry.
    EXPECT_THAT(
        moves, ElementsAre(FieldsAre(1, 0, 0), FieldsAre(0, 1, 0), FieldsAre(-1, 2, 0), FieldsAre(-1, 3, 1)));
}

TEST(Refill, AnEntryBringsTheFirstKindThatIsDue) {
    const char* Trash = "TrashSlotId Nut\nTrashProbability 100\n";
    // The entry used below allows all these kinds, so the settings decide. After the one tap an
    // egg due after 1 move comes, ahead of ice at 100, while one due after 2 leaves the place to
    // an ordinary chip. One layer of chip and two of ice make the three of the iced case. The last
    // case has the same chance of an apple as the one before it, but neither an egg goal nor
    // MaxItemsOnScreen, and brings none.
    const struct {
        std::string head;
        const char* chip;
    } Cases[] = {
        {"", "Ordinary Purple no. 2 of 1 layers, 0 of ice"},
        {Trash, "Nut"},
        {std::string(Trash) +
             "TrashVariationSlotId Box\nTrashVariationProbability 100\nTrashVariationLayersCount 2",
         "Box Red no. 2 of 2 layers"},
        {std::string(Trash) + "IceProbability 100\nIceLayersCount 2", "of 3 layers, 2 of ice"},
        {"IceProbability 100\nCollectItem Egg 1\nMaxItemsOnScreen 1\nMovesBeforeItem 1", "Egg"},
        {"CollectItem Egg 1\nMaxItemsOnScreen 1\nMovesBeforeItem 2", "Ordinary"},
        {"CollectItem Egg 1\nMaxItemsOnScreen 1\nPickApples Apple 1\nApplesProbability 100", "Apple"},
        {"PickApples Apple 1\nApplesProbability 100", "Ordinary"},
    };
    for (auto& [head, chip] : Cases) {
        TypedGame game(WithStarter("-", "e", "e Entry Slots, Trash, Egg, Apple, Ice", head));
        Fall(game);
        EXPECT_THAT(game.Told(), Contains(AllOf(StartsWith("AddSlotCommand"), HasSubstr(chip)))) << head;
    }
}

TEST(Refill, ChanceLeavesNoEntryEmpty) {
    // Each entry allows a single kind, at a low chance, and no plain chips. Where the draw fails
    // the place still has to be filled, so no dot may remain.
    for (auto [kind, head] : {std::pair{"Trash", "TrashSlotId Nut\nTrashProbability 1"},
                              {"Ice", "IceProbability 1"},
                              {"Apple", "PickApples Apple 1\nApplesProbability 1\nMaxItemsOnScreen 9"}}) {
        TypedGame game(WithStarter("- | -", "e | .", Format("e Entry {0}", kind), head));
        EXPECT_THAT(Fall(game), Not(HasSubstr("."))) << kind;
    }
}

TEST(Refill, ColoursComeByTheirWeights) {
    Random random(1);
    std::map<std::optional<SlotColor>, int> drawn;
    // Weights belong to colours by position: colour 2 has 3, colour 0 has 0 and colour 1 has 1. Of
    // 4000 draws about 1000 give colour 1 and the rest colour 2. A draw without a colour would
    // show up as a key of its own.
    for (int i = 0; i < 4000; ++i) ++drawn[GetRandomColor(random, std::array{2, 0, 1}, std::array{3, 0, 1})];
    EXPECT_THAT(drawn, ElementsAre(Pair(SlotColor::Blue, AllOf(Gt(900), Lt(1100))), Key(SlotColor::Green)));
    // No colour is drawn when the lists differ in length, nor, in the next line, when no weight is
    // above 0.
    EXPECT_FALSE(GetRandomColor(random, std::array{0, 1}, std::array{1}));
    EXPECT_FALSE(GetRandomColor(random, std::array{0, 1}, std::array{0, 0}));
}

TEST(Refill, TheAidFavoursTheColourAroundTheEntriesWhileMovesRunOut) {
    auto greens = [](int moveFrom, bool isOn) {
        // Without the aid no chip is green; under it no other colour has a weight.
        auto level =
            WithStarter("- G - | - . - | - . -", "v r v | . _ . | . _ .", "", "Colours Red:1 Blue:1 Green:0");
        // The limits work together: each of the two entries may give 2, but 3 is the most in all,
        // so 3 of the 6 empty places get a green chip.
        level.Settings.GeneratorCheat = {
            .CountMax = 3, .CountByGenerator = 2, .MoveFrom = moveFrom, .MoveTo = 5};
        Game game(level);
        game.Send(Requests::SetGeneratorCheatCommand{isOn});
        game.DoubleTap({0, game.Board().Rows() - 1});
        return std::ranges::count(game.Board().log.GeneratedColors, int(SlotColor::Green));
    };
    EXPECT_EQ(greens(10, true), 3);
    // With MoveFrom at 9 the aid hasn't set in yet when this refill comes.
    EXPECT_EQ(greens(9, true), 0);
    EXPECT_EQ(greens(10, false), 0);
}

TEST(Baskets, TakeAnEggWhenItHasArrivedButNoIcedOne) {
    TypedGame game(WithStarter("Egg . Egg+1 | - . -", ". _ . | u _ u", "", "CollectItem Egg 2"));
    // The first egg is gone, while the iced one has dropped into its basket and stays there.
    EXPECT_EQ(Fall(game), "...|..#");
    EXPECT_EQ(game.Board().goals.Entities().front()->goalCollected(), 1);
    auto told = game.Told();
    auto arrival = std::ranges::find(told, "MoveSlotCommand {0,0} {0,1}");
    // The move and two commands after it must exist, or the span below would reach past the end. A
    // move that isn't found gives 0 and stops the test here.
    ASSERT_GE(told.end() - arrival, 3);
    EXPECT_THAT(std::span(arrival + 1, 2), ElementsAre("TriggerDestroyCommand", "DestroyItemsCommand"));
}

TEST(Mice, AreCrushedByAChipFromThreeClearedPlacesUp) {
    // In the first case red from {1, 3} completes rows 1 to 3 of column 0. Once these are cleared,
    // green falls from row 0 to row 3, right above the mouse in row 4. In the last case green
    // falls just as far, but rows 1 and 2 were empty before the move, so the mouse stays.
    const struct {
        const char *why, *chips, *cells;
        // A move with equal ends is played as a double tap, which sets off the petard there.
        ValidMove move;
        bool isCrushed;
    } Cases[] = {
        {"three up, and the fall is over as it lands",
         "G Rainbow | R . | R . | B R | . . | . .",
         ". . | . _ | . _ | . f | m _ | w _",
         {{1, 3}, {0, 3}},
         true},
        {"from an entry",
         "G Rainbow | R . | R . | B R | . . | . .",
         "v . | . _ | . _ | . f | m _ | w _",
         {{1, 3}, {0, 3}},
         true},
        {"two up",
         "G Rainbow | Petard . | R . | . . | . .",
         "r . | . _ | . _ | m _ | w _",
         {{0, 1}, {0, 1}},
         false},
        {"not through places cleared",
         "G Rainbow | - . | - . | Petard . | . . | . .",
         ". . | . _ | . _ | . _ | m _ | w _",
         {{0, 3}, {0, 3}},
         false},
    };
    for (auto [why, chips, cells, move, isCrushed] : Cases) {
        Game game(Typed(chips, cells, "CollectCell Mouse 1", "f Fence Bottom"));
        Screen screen(game);
        game.Play(move);
        EXPECT_EQ(game.Cells().find("Mouse") == std::string::npos, isCrushed) << why;
        // One mouse is the whole goal, so the level is won exactly when it is crushed.
        EXPECT_EQ(game.Result() == GameResult::Win, isCrushed) << why;
        // Joins two reports, so that a fault in either fails the case and is printed.
        EXPECT_EQ(screen.CatchUp() + FindFault(game), "") << why;
    }
}

} // namespace
} // namespace Tallow::QuillEngine
