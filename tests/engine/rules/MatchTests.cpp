/*
 * Plays small boards typed as text and compares what the engine finds, destroys and tells with
 * pictures or command names. Most tests loop over a table of cases, build a fresh game for each
 * and name the case when it fails. `Marks` draws the pictures, both for matches, which get a
 * letter each, and for `Hits`, which listens to the engine's events while a move is played. The
 * last tests follow chains and cascades through the queued commands and the board that is left.
 */
#include "engine/rules/Matches.h"
#include "tests/engine/rules/TypedGame.h"

/// Lines, crosses, the special chips that they make, and what these take.
namespace Tallow::QuillEngine {
namespace {

using namespace testing;

/// A map of the board with a sign at some places.
class Marks {
public:
    explicit Marks(const Game& game)
        : _rows(size_t(game.Board().Rows()), std::string(size_t(game.Board().Cols()), '.')) {}
    void Set(Index2D index, char sign) { _rows[size_t(index.y)][size_t(index.x)] = sign; }
    // Rows are joined by a bar before each but the first: two columns and two rows without marks
    // give `..|..`.
    std::string Picture() const {
        std::string text;
        for (auto& row : _rows) text += (text.empty() ? "" : "|") + row;
        return text;
    }

private:
    std::vector<std::string> _rows;
};

TEST(Matches, LinesAndCrosses) {
    // Each match has a letter, in the order found: a capital at its centre.
    const struct {
        // Places in no match stay dots in `found`, so a match too many fails a case just as one
        // too few does.
        const char *why, *chips, *found, *cells = "";
    } Cases[] = {
        {"a row", "B R R R", ".aAa"},
        {"a column", "R | R | R | B", "a|A|a|."},
        {"another colour parts", "R R B R R", "....."},
        {"a hole parts", "R R R . R R R", "aAa.bBb"},
        {"the centre of four is the third", "R R R R", "aaAa"},
        {"two colours end to end", "R R R B B B", "aAabBb"},
        {"a square is none", "R R | R R", "..|.."},
        {"a rope holds a chip in its line", "R R R", "aAa", ". r ."},
        {"grass hides it", "R R R R", "....", ". g . ."},
        {"ice doesn't", "R R+1 R", "aAa"},
        {"a corner", "R - - | R - - | R R R", "a..|a..|Aaa"},
        {"a tee", "R R R | - R - | - R -", "aAa|.a.|.a."},
        {"a cross takes whole lines", "- R - - - | R R R R R | - R - - -", ".a...|aAaaa|.a..."},
        {"rows, then columns, then crosses", "G - R R R | G - R - - | G - R - - | - - B B B",
         "b.Ccc|B.c..|b.c..|..aAa"},
        {"of two columns the last makes the cross, the other is too short then", "R R R | R - R | R - R",
         "aaA|..a|..a"},
        {"the longer column makes it", "R R R | R - R | R - R | R - -", "Aaa|a..|a..|a.."},
        {"what is left of a column is a line", "R R R | R - R | R - R | R - R", "bbB|a.b|A.b|a.b"},
    };
    for (auto [why, chips, found, cells] : Cases) {
        TypedGame game(Typed(chips, cells));
        Marks marks(game);
        char letter = 'a';
        for (auto& match : FindAllMatches(game.Board(), {0, 0, game.Board().Cols(), game.Board().Rows()})) {
            for (auto& chip : match.MatchIndexes) marks.Set(chip.Index, letter);
            // The capital replaces the small letter that the loop has just set there, so it has to
            // come second. `letter++` hands over the old letter and moves on: the first match
            // gives `a` and `A`, the second `b` and `B`.
            marks.Set(GetCenterPosition(match), char(std::toupper(letter++)));
        }
        EXPECT_EQ(marks.Picture(), found) << why;
    }
}

TEST(Matches, ALongOneMakesASpecialChip) {
    // The first two cases swap {1,0} and {1,1} in both directions and expect the same petard at
    // {1,1}, because there the red chip completes R R R R, whichever chip the finger held.
    const struct {
        const char *why, *chips;
        Index2D from, to;
        const char *special, *cells = "";
    } Cases[] = {
        {"four, where the chip went", ". R . . | R B R R", {1, 0}, {1, 1}, "Petard {1,1}"},
        {"also when the other chip was swiped", ". R . . | R B R R", {1, 1}, {1, 0}, "Petard {1,1}"},
        {"five in a row", ". . R . . | R R B R R", {2, 0}, {2, 1}, "Bomb {2,1}"},
        {"five in a corner", ". R . . | . R . . | R B R R", {0, 2}, {1, 2}, "Bomb {1,2}"},
        {"six", ". R . . | . R . . | R B R R | . R . .", {1, 3}, {1, 2}, "Dynamite {1,2}"},
        {"seven", ". . R . . | . . R . . | R R B R R | . . R . .", {2, 3}, {2, 2}, "Barrel {2,2}"},
        {"a line that the swap only found has it in its middle",
         "R R R R | B G . .",
         {0, 1},
         {1, 1},
         "Petard {2,0}"},
        {"or beside that, when it is locked",
         "R R R R | B G . .",
         {0, 1},
         {1, 1},
         "Petard {1,0}",
         ". . r . | . . _ _"},
        {"so of five", "R R R R R | B G . . .", {0, 1}, {1, 1}, "Bomb {3,0}", ". r r . . | . . _ _ _"},
        {"four that a rainbow's partner completes",
         ". R . . | R Rainbow R R",
         {1, 0},
         {1, 1},
         "Petard {1,1}"},
    };
    for (auto [why, chips, from, to, special, cells] : Cases) {
        TypedGame game(Typed(chips, cells));
        game.Swipe(from, to);
        // The game tells more than this, such as the swap itself, so the list is searched for one
        // line that holds both type and place.
        EXPECT_THAT(game.Told(), Contains(std::string("SpawnSlotsCommand ") + special)) << why;
    }
}

TEST(Matches, OnlyThePlayersOwnCountAsMade) {
    // The red line goes, and the green chip above it completes four.
    TypedGame game(Typed(". . . G . . | . . . R . . | . . . R . . | . G G B G . | . . . R . ."));
    // Both games below add to this list, so the check for an empty one has to come before the
    // second swipe.
    std::vector<SlotCombinations> made;
    game.engine.Events().OnCombinationCreated += [&](SlotCombinations size) { made.push_back(size); };
    // The red chip moves up and completes rows 1 to 3 of its column. Then the green one falls from
    // {3,0} to {3,3} and completes columns 1 to 4. The petard is made all the same, but the event
    // stays silent.
    game.Swipe({3, 4}, {3, 3});
    EXPECT_THAT(game.Told(), Contains("SpawnSlotCommand Petard {3,3}"));
    EXPECT_THAT(made, IsEmpty());

    TypedGame own(Typed(". R . . | R B R R"));
    own.engine.Events().OnCombinationCreated += [&](SlotCombinations size) { made.push_back(size); };
    own.Swipe({1, 0}, {1, 1});
    EXPECT_THAT(made, ElementsAre(SlotCombinations::Match4));
}

/// Where a move hits, before anything falls: "x" a chip, "o" a cell's layer, "X" both.
std::string Hits(const QuillConfig& level, ValidMove move) {
    TypedGame game(level);
    Marks marks(game);
    // Bits for each place: 1 for a chip, 2 for a layer. Both together give 1 | 2 = 3, which picks
    // the `X` at position 3 of the signs, in whichever order the events come.
    Matrix2D<int> hits(game.Board().Cols(), game.Board().Rows());
    // `first` keeps the update count from before the move. Once the count has moved on, hits are
    // ignored, so that cascades don't get into the picture.
    auto mark = [&, first = game.updates](Index2D index, int what) {
        if (game.updates == first) marks.Set(index, ".xoX"[hits[index] |= what]);
    };
    game.engine.Events().OnSlotCollected += [&](SlotType, Index2D index) { mark(index, 1); };
    game.engine.Events().OnCellRemoved += [&](const RemovedCellData& layer) { mark(layer.Index, 2); };
    // The handlers have to be in place by now, as the hits are told while the move is played.
    game.Play(move);
    return marks.Picture();
}

TEST(Blasts, HaveTheirShapes) {
    const struct {
        const char* special;
        Index2D place;
        // The board's edges cut a shape off. The barrel at {0,1} keeps columns 0 to 4 of its nine
        // in rows 0 to 2, and columns 0 to 3 of its seven in row 3.
        const char* hit;
    } Cases[] = {
        // clang-format off
        {"Petard", {4, 4}, ".........|"
                           ".........|"
                           ".........|"
                           "....x....|"
                           "...xxx...|"
                           "....x....|"
                           ".........|"
                           ".........|"
                           "........."},
        {"Bomb", {4, 4},   ".........|"
                           ".........|"
                           "...xxx...|"
                           "..xxxxx..|"
                           "..xxxxx..|"
                           "..xxxxx..|"
                           "...xxx...|"
                           ".........|"
                           "........."},
        {"Dynamite", {4, 4}, ".........|"
                             "...xxx...|"
                             "..xxxxx..|"
                             ".xxxxxxx.|"
                             ".xxxxxxx.|"
                             ".xxxxxxx.|"
                             "..xxxxx..|"
                             "...xxx...|"
                             "........."},
        {"Barrel", {4, 4}, "...xxx...|"
                           "..xxxxx..|"
                           ".xxxxxxx.|"
                           "xxxxxxxxx|"
                           "xxxxxxxxx|"
                           "xxxxxxxxx|"
                           ".xxxxxxx.|"
                           "..xxxxx..|"
                           "...xxx..."},
        {"Barrel", {0, 1}, "xxxxx....|"
                           "xxxxx....|"
                           "xxxxx....|"
                           "xxxx.....|"
                           "xxx......|"
                           "xx.......|"
                           ".........|"
                           ".........|"
                           "........."},
        // clang-format on
    };
    for (auto [special, place, hit] : Cases) {
        std::string chips;
        // Place `i` lies in column `i % 9` and row `i / 9`, so {4,4} is number 40. A bar goes
        // before numbers 9, 18 and so on.
        for (int i = 0; i < 81; ++i)
            chips += std::string(i > 0 && i % 9 == 0 ? "| " : "") +
                     (Index2D{i % 9, i / 9} == place ? special : "*") + " ";
        // A move from a place to itself sets the chip off where it lies, without a swap.
        EXPECT_EQ(Hits(Typed(chips), {place, place}), hit) << special;
    }
}

TEST(Blasts, AndMatchesAndRainbowsTakeWhatTheyMay) {
    const struct {
        const char *why, *chips;
        // Where the two places differ, the picture shows the board after the swap: `Petard R B G`
        // swiped to {1,0} goes off there and takes columns 0 to 2.
        ValidMove move;
        const char *hit, *cells = "";
    } Cases[] = {
        {"a match takes its floor and what answers beside it",
         "Nut R B R | . R . . | G R Nut .",
         {{3, 0}, {2, 0}},
         "xX..|.x..|oxx.",
         ". d . . | _ . _ _ | g . . _"},
        {"a rope goes for its chip", "R R B R", {{3, 0}, {2, 0}}, "oxx.", "r . . ."},
        {"ice shields the floor and what is beside it",
         "Nut R+1 R B R",
         {{4, 0}, {3, 0}},
         ".xXx.",
         ". d d . ."},

        {"a blast sets off another", "B Petard Petard G Y", {{1, 0}, {1, 0}}, "xxxx."},
        {"but no iced one", "B Petard Petard+1 G Y", {{1, 0}, {1, 0}}, "xxx.."},
        {"it spares rainbows and eggs, not their floors",
         "Rainbow Petard Egg",
         {{1, 0}, {1, 0}},
         "oX.",
         "d d d"},
        {"obstacles and ice shield theirs", "Nut Petard R+1", {{1, 0}, {1, 0}}, "xXx", "d d d"},
        {"a lock goes for its chip", "R Petard B", {{1, 0}, {1, 0}}, "oxo", "r . g"},
        {"a swapped one goes off where it went", "Petard R B G", {{0, 0}, {1, 0}}, "xxx."},
        {"two swapped ones both do", "R B Petard Petard G Y", {{2, 0}, {3, 0}}, ".xxxx."},

        {"a rainbow takes its partner's colour", "Rainbow R B R G B", {{0, 0}, {1, 0}}, "xx.x.."},
        {"with what answers beside those", "Rainbow R B R Nut Nut", {{0, 0}, {1, 0}}, "xx.xx."},
        {"a rope goes for its chip, grass hides it",
         "Rainbow R B R B R",
         {{0, 0}, {1, 0}},
         "xx.o..",
         ". . . r . g"},
        {"or its partner's kind", "Rainbow Nut B G Nut", {{0, 0}, {1, 0}}, "xx..x"},
        {"alone, the most common colour", "Rainbow R B G B", {{0, 0}, {0, 0}}, "x.x.x"},
        {"or the first kind that it can take", "Rainbow Egg Nut Egg Nut", {{0, 0}, {0, 0}}, "x.x.x"},
        {"with a blast it stays", "Rainbow Petard R R", {{0, 0}, {1, 0}}, "x..."},
        {"two take all but rainbows, eggs and what is locked",
         "Rainbow Rainbow R Petard Rainbow Egg B G",
         {{0, 0}, {1, 0}},
         "xxxx..oX",
         ". . . . . . r d"},
    };
    // A chain belongs to the same picture: in `B Petard Petard G Y` the tapped petard takes
    // columns 0 to 2, and the one it sets off adds column 3 within the same update.
    for (auto [why, chips, move, hit, cells] : Cases) EXPECT_EQ(Hits(Typed(chips, cells), move), hit) << why;
}

TEST(Blasts, OfAChainAreToldWaveByWave) {
    TypedGame game(Typed("Petard Petard Petard Bomb"));
    game.DoubleTap({1, 0});
    // The whole chain comes as one parallel command at the head of the queue, so its parts are
    // read from that command's list.
    auto chain = game.engine.Commands().Dequeue();
    std::vector<std::pair<int, int>> effects; // column and number in the chain
    for (auto& part : chain->As<ParallelCommand>()->Commands)
        if (auto* effect = part->As<PlayEffectCommand>())
            effects.push_back({effect->FieldIndex.x, effect->CommandsCount});
    // Column 1 was tapped and is number 0. Its blast reaches columns 0 and 2, numbers 1 and 2, and
    // the petard in column 2 sets off the bomb, number 3. The numbers run on and don't start again
    // with each wave.
    EXPECT_THAT(effects, ElementsAre(Pair(1, 0), Pair(0, 1), Pair(2, 2), Pair(3, 3)));
}

TEST(Cascades, AreShownWhenTheChipLandsThatCompletesThem) {
    // The rainbow keeps a move on the board. Without one a shuffle would be told as well and spoil
    // the exact list below.
    TypedGame game(Typed(". . G . . | . . R . . | . . R . . | G G B R Rainbow"));
    game.Swipe({3, 3}, {2, 3});
    // The order matters here: the greens in row 3 may go only after the command that brings the
    // third one down to {2,3}, or the screen would show them vanish before their line is complete.
    EXPECT_THAT(game.Told(),
                ElementsAre("SwitchSlotsCommand {3,3} {2,3}", "DestroyItemsCommand {2,1} {2,2} {2,3}",
                            "MoveSlotCommand {2,0} {2,1} {2,2} {2,3}", "TriggerDestroyCommand",
                            "DestroyItemsCommand {0,3} {1,3} {2,3}"));
}

TEST(Cascades, AllLinesGoThatAFreedChipLeavesReady) {
    // The blast frees two chips at once, each the end of a line.
    TypedGame game(Typed("R R R Petard B B B | . . . Rainbow . . .", ". . g . g . . | _ _ _ . _ _ _"));
    // Grass at {2,0} and {4,0} hides one red and one blue chip. The blast takes the grass and
    // leaves these chips, so both lines are ready at the same moment. A search that stopped at the
    // first would leave three chips behind.
    game.DoubleTap({3, 0});
    EXPECT_EQ(game.Picture(), ".......|...*...");
}

} // namespace
} // namespace Tallow::QuillEngine
