/*
 * Plays boards on the screen and checks that the views end where the engine's rules do. A level is
 * written as text and begun with a seed, moves are played, and Rest waits for stillness and
 * compares the two boards, while Settle is the lighter wait between moves. Whole levels, random
 * mixtures and seeds kept from earlier finds cover the mechanics broadly. The cases after them
 * look into single animations, such as belts, stoves and the final blast, where timing matters.
 * The level has to be put in place before the game begins on it.
 */
#include "data/progress/AppModel.h"
#include "engine/level/LevelText.h"
#include "engine/rules/Bonuses.h"
#include "match3/board/cells/MachineCellViews.h"
#include "match3/session/Match3Initer.h"
#include "match3/works/WorksFactory.h"
#include "tests/app/board/PlaybackTest.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/engine/rules/RandomLevels.h"

namespace Tallow {
namespace {

struct MechanicsTest : PlaybackTest {
    static constexpr int LevelWithMeter = 13;

    // Called many times within a case, so the running game is quit first and the level's text is
    // replaced before the new one starts.
    void BeginOn(const std::string& map, int seed) {
        Quit();
        UseLevel(map, LevelWithMeter);
        Begin(LevelWithMeter, seed);
    }
    /// The next of the engine's random levels that is as large as the screen's board.
    std::string NextRandomLevel(int& seed) {
        for (;;) {
            // The seed is raised before use and belongs to the caller. Afterwards it names the
            // level that was returned, and the next call goes on from there. Levels of another
            // size than 12 by 9 are skipped.
            auto level = QuillEngine::MakeRandomLevel(++seed, true);
            if (Index2D{level.Settings.Cols, level.Settings.Rows} == Index2D{12, 9})
                return WriteLevelText(level);
        }
    }
    /// Aims one of the bonuses that the board has something for, whichever the level names.
    void UseAnyBonus() {
        using enum BonusType;
        std::vector<BonusType> useful;
        for (BonusType bonus :
             {Basket, Rooster, Broom, Tractor, Racoon, OvenGlove, Beehive, Hammer, Sledgehammer})
            if (!QuillEngine::GetBonus(bonus)->Highlight(Board()).empty()) useful.push_back(bonus);
        if (useful.empty()) return;
        BonusType bonus = useful[size_t(_choice.Next(int(useful.size())))];
        if (bonus != Hammer && bonus != Sledgehammer) The<BonusesControl>().OnBonusSet(bonus);
        // With exactly one in stock, the zero at the end proves that the tap used it.
        SetBonusStock(bonus, 1);
        std::vector<Index2D> cells = ChooseBonus(bonus);
        Index2D target = cells[size_t(_choice.Next(int(cells.size())))];
        SCOPED_TRACE(Format("{0} at {1}", EnumName(bonus), target.ToString()));
        TapAt(PointOfCell(target));
        Rest();
        EXPECT_EQ(Player().bonusesData.GetBonusCount(bonus), 0);
    }
    template <class View>
    View& ViewAt(Index2D index) {
        // The cell must have a layer of this view, as the pointer is used unchecked.
        return *GameFieldExtension::LayerAt<View>(Field(), index);
    }
    /// Three blasts beside the stove of `Kitchen`, the last of which is not waited for.
    void HeatTheStove() {
        // These are the petards around the stove, which covers columns and rows 1 and 2: one to
        // its left, one to its right and one below. A move from a cell to itself sets off what
        // lies there.
        for (Index2D index : {Index2D{0, 1}, {3, 1}, {1, 3}}) {
            AwaitBoard();
            Play({index, index});
            PlayFor(0.1);
        }
    }

    /// A stove among lone petards, and what is to stand in the last row.
    static std::string Kitchen(const std::string& cells, const std::string& chips);
};

std::string MechanicsTest::Kitchen(const std::string& cells, const std::string& chips) {
    // Gives whole rows of twelve signs, with a line break after the twelfth. With these the cells
    // come to 1 + 3 + 4 + 1 = 9 rows and the chips to 1 + 1 + 1 + 1 + 4 + 1 = 9, so the petards
    // lie on the cells marked with a dot.
    auto rest = [](const std::string& sign, int rows) {
        std::string text;
        for (int i = 0; i < rows * 12; ++i) text += " " + sign + (i % 12 == 11 ? "\n" : "");
        return text;
    };
    return "Colours Red Blue Green\nCollectColor Red 9000\ncells\n" + rest("_", 1) +
           " . s s . _ _ _ _ _ _ _ .\n _ s s _ _ _ _ _ _ _ _ _\n _ . _ _ _ _ _ _ _ _ _ _\n" + rest("_", 4) +
           cells + "\nwhere\n s Stove\nchips\n" + rest(".", 1) + " Petard . . Petard . . . . . . . Petard\n" +
           rest(".", 1) + " . Petard . . . . . . . . . .\n" + rest(".", 4) + chips + "\n";
}

/// All that have a small level of their own.
std::vector<std::string> FindMechanics() {
    std::vector<std::string> names;
    for (auto& file : std::filesystem::directory_iterator("assets/levels/mechanics"))
        if (file.path().extension() == ".level" && file.path().stem() != "everything")
            names.push_back(file.path().stem());
    // A directory is listed in no particular order, and sorting keeps the order of the tests the
    // same everywhere.
    std::ranges::sort(names);
    return names;
}

struct MechanicLevelTest : MechanicsTest, testing::WithParamInterface<std::string> {};

TEST_P(MechanicLevelTest, IsWonOnTheScreenAsInTheEngine) {
    BeginOn(MapOf(GetParam()), 1);
    for (int made = 0; !IsOver() && !HasFailure(); ++made) {
        // A level that isn't won within 60 moves counts as stuck, which keeps the loop from
        // running on.
        ASSERT_LT(made, 60);
        Play(QuillEngine::AutoPlayer(Board()).Choose().value());
        // The full comparison comes after moves 0, 4, 8 and so on. The moves between them follow
        // sooner, so animations may still overlap.
        made % 4 == 0 ? Rest() : Settle();
    }
    EXPECT_TRUE(The<GoalsView>().IsCompleted());
}
// The file name becomes the name of the test, so it may hold only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(, MechanicLevelTest, testing::ValuesIn(FindMechanics()),
                         [](const auto& info) { return info.param; });

TEST_F(MechanicsTest, ShowsAllThatActsOnOneBoard) {
    for (int seed = 0; seed < 2 * Games() && !HasFailure(); ++seed) {
        // The seeds of one round are seed * 100 + game, so rounds don't share a board as long as a
        // round has at most a hundred games.
        SCOPED_TRACE(seed);
        PlayRandomMoves(20, [&](int game) { BeginOn(MapOf("everything"), seed * 100 + game); }, seed % 2);
    }
}

struct RandomLevelTest : MechanicsTest, testing::WithParamInterface<int> {};

TEST_P(RandomLevelTest, ShowsMixedMechanicsWithBonusesAndTheMeter) {
    // Allowed and not expected, since many of the levels end in another way.
    Complaints.Allow("Can't mixing with"); // one of the ways in which a level ends
    int seed = GetParam();
    for (int game = 0; game < 2 * Games() && !HasFailure(); ++game) {
        std::string map = NextRandomLevel(seed);
        SCOPED_TRACE(Format("level {0}\n{1}", seed, map));
        BeginOn(map, seed);
        for (int made = 0; made < 10 && !IsOver() && !HasFailure(); ++made) {
            SCOPED_TRACE(Format("move {0}", made));
            if (made % 2) Give(Specials[_choice.Next(5)]);
            auto move = AnyMove();
            // The gift before the move may have changed the board, so both the lack of a move and
            // the end of the level are checked before playing.
            if (!move || IsOver()) break;
            Play(*move);
            made % 4 == 1 ? Rest() : Settle();
            // Moves 1, 5 and 9 are followed by a bonus, which needs a board at rest to aim at.
            if (made % 4 == 1 && !IsOver() && !HasFailure()) UseAnyBonus();
        }
    }
}
// Six starting seeds from 0 to 500'000, the upper bound being excluded. Each run has 100'000 seeds
// to itself before it would reach the next one's.
INSTANTIATE_TEST_SUITE_P(, RandomLevelTest, testing::Range(0, 600'000, 100'000),
                         testing::PrintToStringParamName());
/// Seeds that once found something: a pig that is driven out from under a liana, a worm under the tractor, a
/// rainbow in ice that a bee sets off. TALLOWMERE_BOARD=421742 plays the one after that.
static std::vector<int> FoundSeeds() {
    std::vector<int> seeds{500'487, 200'284, 407'032};
    // A number that is already in the list would give two tests the same name, which the framework
    // refuses.
    if (const char* another = getenv("TALLOWMERE_BOARD")) seeds.push_back(ParseInt(another));
    return seeds;
}
// The prefix keeps these apart from the range above, which runs the same test.
INSTANTIATE_TEST_SUITE_P(Found, RandomLevelTest, testing::ValuesIn(FoundSeeds()),
                         testing::PrintToStringParamName());

TEST_F(MechanicsTest, NeighbouringStovesAreTwoAndTheRoadJoinsUp) {
    std::string map =
        "Colours Red Blue Green Yellow\nCollectColor Red 9000\ncells\n v v v v v v v v v v v v\n";
    for (int row = 0; row < 5; ++row) map += " . . . . . . . . . . . .\n";
    Begin(map + " . . . . . t . . . . . .\n s s s s . r r g . . . .\n s s s s . . . . . . . .\n"
                "where\n v Entry Slots\n s Stove\n r AppleRoad\n g AppleRoad / AppleGirl\n t AppleRoad / "
                "AppleTree\n",
          1);
    std::string shown;
    // A stove of two by two cells is drawn by its upper left one. Four columns in a row therefore
    // have to show a stove at 0 and at 2, where one merged stove would show a single S.
    for (int x = 0; x < 4; ++x) shown += ViewAt<StoveCellView>({x, 7}).IsReady() ? 'S' : '.';
    EXPECT_EQ(shown, "S.S.");

    struct Piece {
        Index2D Index;
        const char* Sprite;
        bool IsMirrored;
    };
    // The road goes down from the tree at column 5, turns right and ends at the girl in column 7.
    // The choice of sprite and its mirroring depend on the neighbours, so each of the four pieces
    // is checked.
    for (auto [index, sprite, isMirrored] :
         {Piece{{5, 6}, "road_end_top", false}, Piece{{5, 7}, "road_corner_bottom_right", true},
          Piece{{6, 7}, "road_horizontal", false}, Piece{{7, 7}, "road_end_left", true}}) {
        auto& picture = *ViewAt<AppleRoadCellView>(index).Object().GetInChildren<SpriteRenderer>();
        EXPECT_EQ(picture.Sprite(), FindSprite(sprite)) << sprite;
        EXPECT_EQ(picture.FlipX(), isMirrored) << sprite;
    }
    EXPECT_LT(ViewAt<AppleGirlCellView>({7, 7}).Object().GetInChildren<Skeleton>()->Object().LocalScale().x,
              0);
}

TEST_F(MechanicsTest, AGeneratorPushesOnTheBoxThatAnotherHasJustMade) {
    // The generator at column 2, row 2 works to the right and the one at column 3, row 3 works
    // upwards, so both make their box in column 3, row 2. The second has to push the first one's
    // box on.
    std::string map =
        "Colours Red Blue Green Yellow\nCollectColor Red 9000\ncells\n v v v v v v v v v v v v\n"
        " . . . . . . . . . . . .\n . . r . . . . . . . . .\n . . . t . . . . . . . .\n";
    for (int row = 4; row < 9; ++row) map += " . . . . . . . . . . . .\n";
    Begin(map + "where\n v Entry Slots\n r BoxGenerator Right\n t BoxGenerator Top\n", 1);
    Play(*AnyMove());
    Rest(); // compares the boards
    EXPECT_THAT(EngineAt({3, 2}), testing::HasSubstr("Box"));
}

TEST_F(MechanicsTest, ABeltRunsAsFarAsItsChipsInEveryFrame) {
    BeginOn(MapOf("belts"), 1);
    auto run = [] { return Material::Load("belt")->GetFloat("_Position"); };
    Play(*AnyMove());
    Await("the belts", [&] { return run() > 0; });
    constexpr Index2D To{4, 7}; // on the lower belt, which runs to the left
    // Taken once the belt moves: the slot already holds the chip that is to arrive, though it is
    // still drawn one cell to the right.
    SceneObject& chip = Field().SlotViews()[To]->Transform();
    Await("their end", [&] {
        // A cell is 112 units wide. Halfway, at a run of 0.5, the chip of column 4 has to stand at
        // 4.5, and this is checked at each look and not just at the end.
        EXPECT_NEAR(chip.LocalPosition().x / 112, float(To.x + 1) - run(), 0.01);
        return run() >= 0.999f;
    });
    Settle();
}

TEST_F(MechanicsTest, AChipThatLeavesABeltStaysWithinItsCells) {
    constexpr Index2D End{2, 7}, Start{9, 7};
    for (const char* ice : {"", "+2"}) {
        SCOPED_TRACE(ice);
        std::string chips = "chips\n . . . . . . . . . . . .\n";
        // The ice is put on the chip in column 2 of row 7, the one that is about to leave the
        // belt.
        for (int y = 1; y < 8; ++y) chips += Format(" . . *{0} * * * * * * * . .\n", y == End.y ? ice : "");
        BeginOn(MapOf("belts") + chips + " . . . . . . . . . . . .\n", 1);
        SceneObject& chip = Field().SlotViews()[End]->Transform();
        const float whole = chip.LocalScale().x;
        Play(*AnyMove());
        // The same view has to turn up in the slot at the belt's other end, so the chip is carried
        // over and not made anew.
        Await("the belts", [&] {
            return Field().SlotViews()[Start].Get() && &Field().SlotViews()[Start]->Transform() == &chip;
        });
        float least = whole;
        for (; Field().IsLocked(); PlayFrame()) {
            const float x = chip.LocalPosition().x / 112;
            const float outside = std::min(std::abs(x - float(End.x)), std::abs(x - float(Start.x)));
            // How far the centre is off the nearer of the two cells, doubled, plus the share of
            // its full size may come to 1 at most, with a little tolerance. A quarter of a cell
            // off, the chip may be about half as large.
            EXPECT_LE(outside * 2 + chip.LocalScale().x / whole, 1.02f) << x;
            least = std::min(least, chip.LocalScale().x);
        }
        // Without this a chip that jumps across at full size would pass too.
        EXPECT_LT(least, whole / 3);
        EXPECT_FLOAT_EQ(chip.LocalScale().x, whole);
        Rest();
    }
}

struct StoveTest : MechanicsTest, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(WithGlove, StoveTest, testing::Bool());

TEST_P(StoveTest, OneThatFoundNoRoomFinishesAtItsThrow) {
    // The last row has no cells here, so the stove has nowhere to throw.
    StartOn("MoveLimit 900\nBuildingType None\n" +
            Kitchen(" _ _ _ _ _ _ _ _ _ _ _ _", " . . . . . . . . . . . ."));
    auto& stove = ViewAt<StoveCellView>({1, 1});
    auto command = QuillEngine::Make<QuillEngine::StoveActivateCommand>(GetParam(), Index2D{1, 1});
    int throws = 0;
    Subscription listening = stove.OnThrow.Subscribe([&] { ++throws; });
    // The command is handed straight to the views without a move in the engine, so just the
    // animation is tried, with the glove and without.
    auto work = WorksFactory::StartWork(*command, Field());
    PlayFor(0.3);
    EXPECT_TRUE(Field().IsLocked());
    Await("the throw", [&] { return work->IsDone(); }, 4);
    // One more second, in which a second throw would still be counted.
    PlayFor(1);
    EXPECT_EQ(throws, 1);
    EXPECT_EQ(stove.State(), StoveCellView::MaxState);
    EXPECT_FALSE(Field().IsLocked());
}

TEST_F(MechanicsTest, ALevelCanBeLeftAtAnyMomentOfAStovesThrow) {
    UseLevel("MoveLimit 900\nBuildingType None\n" +
             Kitchen(" . _ . _ . _ . _ _ _ _ _", " R . G . B . R . . . . ."));
    Start(1);
    // Ten moments of the throw, from frame 0 to frame 63 in steps of seven. Entering the level
    // again brings back the petards and a cold stove for the next round.
    for (int frames = 0; frames < 70 && !HasFailure(); frames += 7) {
        HeatTheStove();
        Await("the stove", [this] {
            return ViewAt<StoveCellView>({1, 1}).Object().Get<Animator>()->State() == "back_to_1";
        });
        for (int frame = 0; frame < frames; ++frame) PlayFrame();
        LevelDeeds::Enter(*this, LevelStart::Of(1));
        AwaitBoard();
        Settle();
    }
}

TEST_F(MechanicsTest, TheFinalBlastEndsWhetherItIsWatchedOrSkipped) {
    for (bool isSkipped : {false, true}) {
        SCOPED_TRACE(isSkipped);
        BeginOn(MapOf("wheat"), 1);
        // Set by hand, since the goals of this level haven't been reached.
        Field().InFinalFlow = true;
        auto moves = [this] { return ParseInt(TextOf("GoalView/Moves/Count")); };
        Session().SendCommand(Requests::ActivateFinalBlastCommand{6, SlotType::Petard, SlotType::Bomb});
        // The counter falls by one with each throw, so 898 means two of the six. Skipping from
        // here has to bring it to 900 - 6 = 894 almost at once, while a watched blast has made
        // just one more throw by then.
        Await("two throws", [&] { return moves() == 898; });
        The<GoalsView>().IsSkipped = isSkipped;
        PlayFor(0.25);
        EXPECT_EQ(moves(), isSkipped ? 894 : 897);
        Await("the last one", [this] { return IsPlayable(); }, 2);
        CompareBoards();

        int coins = 0;
        Subscription counting = EventsBus::Listen<SlotToCoin>([&] { ++coins; });
        Session().SendCommand(Requests::ActivateCrossBoostersCommand{});
        PlayFor(2);
        // The skip still holds for the second stage: fewer than six coins are shown, where a
        // watched one shows at least six.
        EXPECT_EQ(coins >= 6, !isSkipped) << coins;
        EXPECT_EQ(The<RainbowBonus>().Filling(), 0);
    }
}

} // namespace
} // namespace Tallow
