/*
 * Plays games on authored levels and on small drawn maps, and leaves most of the judging to
 * PlaybackTest. A test begins a game from a seed, sends moves or commands, then calls Settle or
 * Rest, which play frames until the screen has caught up and compare it with the engine's board. A
 * map is text: a grid of cells, the meaning of its letters and, where a test needs them, the
 * chips. Places are written column first, then row, from zero at the top left. The tests name
 * exact places, so a map and its test have to change together.
 */
#include "tests/app/board/PlaybackTest.h"

#include "match3/board/GameAudioEffects.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/GameWorkedGameFieldView.h"
#include "match3/board/motion/DistortionEffect.h"
#include "match3/session/Match3Initer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "tests/driver/LevelDeeds.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {
namespace {

using namespace testing;

// Twelve columns by nine rows, the size the other maps here share. The goal of 9000 reds is far
// beyond what the moves of a test collect, so the level isn't won in the middle of one.
constexpr const char* Plain = R"(Colours Red Blue Green Yellow Purple
CollectColor Red 9000
cells
  _ _ v v v v v v v v _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ _ . . . . . . _ _ _
where
  v  Entry Slots
)";

// The portal at 5:4 leads past the gap at 5:5 to its exit at 5:6. The exit is named by its place,
// so moving it means changing the numbers beside PortalIn too.
constexpr const char* Obstacles = R"(Colours Red Blue Green Yellow Purple
CollectColor Red 9000
cells
  v v v v v v v v v v v v
  . . . . . . . . . . . .
  x . r . g g . s s . R R
  x . . . g g . s s . R R
  . . d . . i . . . . f .
  w . d T T _ . m m . f .
  w . . . . o . m m . . D
  G G . . . . . . . . D D
  . . . B B B B B B . . .
where
  v  Entry Slots
  r  Rope 1
  R  Rope 2
  g  Grass 2
  G  Ground 2 / Grass 1
  s  Straw 2
  d  Ground 2
  D  Dirt
  T  Stone 2
  m  Milk
  w  Wax 2
  x  Box
  f  Fence Left
  i  PortalIn 5:6
  o  PortalOut
  B  Basket
chips
  * * *   *    *    *    *       *      *   *    *     *
  * * *   Egg  *    *    *       Egg    *   *    *     *
  * * *   *    *    *    *       *      *   *    *     *
  * * *   *    Bomb Nut  *       Petard *   *    *     *
  * * *+1 *    *    *    *       *      *+2 *    *     *
  * * *   *    *    .    Nut     .      .   Box2 *     *
  * * *   *    *    *    Nut2    .      .   Box  Chick3 *
  * * *   *    Worm2 *   Bomb+1  *      *   *    *     *
  * * *   *    *    *    *       *      *   *    *     *
)";

constexpr const char* Animals = R"(Colours Red Blue Green Yellow
CollectColor Red 9000
CollectCell Pig 900
CollectCell Mole 900
FillField Wheat 900
cells
  v v v v v v v v v v v v
  . . . . . . . . . . . .
  . . . . . . . . . . . .
  . . . . . . . . . . . .
  . D D D . . . . m . . .
  . D p D . . . . . . . .
  . D D D . . . . . . w w
  . . . . t s s . . . w W
  h . . . b . . . . . w w
where
  h  Wheat
  t  Mouse Top
  b  Mouse Bottom
  v  Entry Slots
  D  Dirt
  p  Dirt / Pig
  m  Mole 2
  s  Snail 2
  w  Water 1
  W  WaterGenerator
)";

constexpr const char* Fruit = R"(Colours Red Blue Green Yellow Purple Bilberry
CollectColor Red 9000
cells
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ v v v v v _ _ _ _
  _ _ _ . . . . . _ _ _ _
  _ _ _ . . . . . _ _ _ _
  _ _ _ . . . . . _ _ _ _
  _ _ _ . . . . . _ _ _ _
where
  v  Entry Slots
chips
  . . . . .     .      .      .      . . . .
  . . . . .     .      .      .      . . . .
  . . . . .     .      .      .      . . . .
  . . . . .     .      .      .      . . . .
  . . . * *     *      *      *      . . . .
  . . . * *     *      *      *      . . . .
  . . . * *     *      *      *      . . . .
  . . . * Apple Bomb   Apple3 *      . . . .
  . . . * *     Bubble *      Petard . . . .
)";

/// Once its petard is spent, no three chips can stand in a line.
constexpr const char* Hopeless = R"(Colours Red Blue Green
CollectColor Red 9000
cells
  _ _ _ _ _ v v _ _ _ _ _
  _ _ _ _ _ . . _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
where
  v  Entry Slots
chips
  . . . . . *      * . . . . .
  . . . . . Petard * . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
)";

/// Once the petard has gone off, red chips run in two circles until the portals are locked, and end in lines.
constexpr const char* Circles = R"(Colours Red Blue Green
CollectColor Red 9000
cells
  _ a _ _ _ . _ _ _ . _ .
  _ . _ _ _ . _ _ _ _ _ _
  _ . _ _ _ f _ _ _ _ _ _
  _ A _ _ b f _ _ _ _ _ _
  _ . _ _ _ B _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
where
  a  PortalOut
  A  PortalIn 1:0
  b  PortalOut
  B  Fence Top / PortalIn 4:3
  f  Fence Left
chips
  . R   . . . R . . . Petard . Petard
  . -   . . . R . . . .      . .
  . -   . . . - . . . .      . .
  . R+1 . . R - . . . .      . .
  . R   . . . - . . . .      . .
  . .   . . . . . . . .      . .
  . .   . . . . . . . .      . .
  . .   . . . . . . . .      . .
  . .   . . . . . . . .      . .
)";

/// Once the greens are gone, red chips fall beside two that are locked in, one in ice and one with a worm.
/// Each line makes its petard in the place of these.
constexpr const char* FullMiddles = R"(Colours Red Blue Green
CollectColor Red 9000
CollectSlot Ice 90
CollectSlot Worm 90
cells
  _ _ _ _ _ _ _ _ _ _ _ _
  . . _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  . _ _ . _ . _ _ . _ _ _
  . . . . _ . . . . _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  . _ _ . _ _ _ _ _ _ _ _
  . s s . _ . . _ _ _ _ _
where
  s  Straw 1
chips
  .     .     .   . . . .       .     . . . .
  Worm2 Worm3 .   . . . .       .     . . . .
  .     .     .   . . . .       .     . . . .
  .     .     .   . . . .       .     . . . .
  R     .     .   R . R .       .     R . . .
  G     R     R+2 G . G R       Worm3 G . . .
  .     .     .   . . . .       .     . . . .
  R     .     .   R . . .       .     . . . .
  G     R     R   G . G Rainbow .     . . . .
)";

struct AuthoredLevelTest : PlaybackTest, WithParamInterface<int> {};

// A decided level starts again with the next seed: level 3 plays 3000, then 3001. The 25 moves are
// the sum over these games, not the count for each.
TEST_P(AuthoredLevelTest, ShowsTwentyFiveRandomMoves) {
    PlayRandomMoves(25 * Games(), [this](int game) { Begin(GetParam(), GetParam() * 1000 + game); });
}

// Moves 0, 3 and 6 of the nine come right after a special chip has been given.
TEST_P(AuthoredLevelTest, ShowsBlastsAndRainbows) {
    PlayRandomMoves(9 * Games(), [this](int game) { Begin(GetParam(), GetParam() * 2000 + game); }, true);
}

// Range leaves out its end, so these are levels 1 to 20, and each case is named by its level.
INSTANTIATE_TEST_SUITE_P(, AuthoredLevelTest, Range(1, 21), PrintToStringParamName());

// The parameter is the text of a map, which Begin puts in the place of level 1.
struct CrowdedBoardTest : PlaybackTest, WithParamInterface<const char*> {};

TEST_P(CrowdedBoardTest, ShowsAllObstaclesTogether) {
    for (int seed = 0; seed < 2 * Games() && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        // Even seeds play without gifts and odd ones with them, so the usual two seeds cover both.
        // Twenty moves restart the game at most twenty times, so seed 0 stays within 0 to 20 and
        // seed 1 within 100 to 120, and no game is played twice.
        PlayRandomMoves(20, [&](int game) { Begin(GetParam(), seed * 100 + game); }, seed % 2);
    }
}

// These cases are numbered 0 and 1, since the text of a map can't serve as a test name.
INSTANTIATE_TEST_SUITE_P(, CrowdedBoardTest, Values(Obstacles, Animals));

TEST_F(PlaybackTest, ShowsLinesThatChipsCompleteAfterRunningInACircle) {
    Begin(Circles, 1);
    Play({{9, 0}, {9, 0}});
    // Nothing is shown until the engine has locked the portals.
    ASSERT_TRUE(PlayUntil([&] { return IsQuiet(Board()); }, 5));
    // Settle, which runs inside Rest, fails when nothing moves for a quarter of a second. It would
    // take the unseen circling for a standstill, hence the wait before it.
    Rest();
    EXPECT_EQ(Board().chips.Count(), 2u); // the one that was iced, and the other petard
}

TEST_F(PlaybackTest, ThePanelCountsWhatMakesRoomForAPetardOrARainbow) {
    Begin(FullMiddles, 1);
    // The rainbow at 6:8 is swapped with the green at 5:8 to take the greens away. In row 5 the
    // reds at 0:4 and 3:4 then drop beside those at 1:5 and 2:5 and make four in a row, whose
    // petard must stand at 2:5, where the iced chip was.
    Play({{6, 8}, {5, 8}});
    Settle(); // compares the goals
    for (Index2D middle : {Index2D{1, 8}, {2, 5}, {7, 5}}) EXPECT_THAT(EngineAt(middle), HasSubstr("Petard"));
    for (Index2D worm : {Index2D{0, 1}, {1, 1}}) {
        // The rainbow is aimed at the worm's own place. Settle then compares the goals, so a worm
        // that the engine counts and the panel misses fails there.
        Session().SendCommand(Requests::ThrowRainbowCommand{worm});
        Settle();
        EXPECT_THAT(EngineAt(worm), HasSubstr("Rainbow"));
    }
}

TEST_F(PlaybackTest, ShowsEveryPairOfSpecialChips) {
    constexpr Index2D First{4, 7}, Second{5, 7}, Bystander{5, 8};
    int seed = 0;
    for (SlotType first : Specials)
        for (SlotType second : Specials) {
            SCOPED_TRACE(EnumName(first) + " into " + EnumName(second));
            // The counter is raised before the board is built, so the seeds are 1, 6, 11, 16 and
            // 21: a fresh board for each first chip, on which the five second chips are tried in
            // turn.
            if (seed++ % 5 == 0) Begin(Plain, seed);
            Give(first, First);
            Give(second, Second);
            // Runs through the indices 2, 3, 4 and 1, so the petard at index 0 is never the
            // bystander.
            Give(Specials[seed % 4 + 1], Bystander);
            // Read before the move, since the chip may be gone after it. When a rainbow comes
            // first, its partner is the one that must vanish.
            int goesOff = Board().Slot(first == SlotType::Rainbow ? Second : First)->creationIndex();
            Play({First, Second});
            Rest();
            ASSERT_FALSE(HasFailure());
            for (const auto& chip : Field().SlotViews())
                ASSERT_FALSE(chip && chip->CreationIndex() == goesOff);
        }
}

TEST_F(PlaybackTest, AnImpatientFingerBreaksNothing) {
    for (int seed = 0; seed < Games() && !HasFailure(); ++seed) {
        Begin(Obstacles, seed);
        int before = Board().spentMoves;
        for (int i = 0; i < 600; ++i) {
            // The column is at most 10, so the neighbour to the right is still among the twelve.
            // Adding 0 to it makes a tap, adding 1 a swap.
            Index2D any{_choice.Next(11), _choice.Next(9)};
            // Every fourth touch is blind; the others are valid moves if the engine is quiet, and
            // blind if it isn't. No Settle comes between them, so the screen may still be busy
            // with earlier moves.
            auto move = IsQuiet(Board()) && i % 4 ? AnyMove() : std::nullopt;
            Play(move.value_or(ValidMove{any, {any.x + _choice.Next(2), any.y}}));
        }
        Rest();
        // Shows that moves got through, as a board that ignored all touches would stay in step
        // with the engine too.
        EXPECT_GT(Board().spentMoves, before + 5);
    }
}

TEST_F(PlaybackTest, AShuffleBringsEveryChipToItsNewPlace) {
    Begin(Obstacles, 1);
    std::vector<float> before = Pose();
    // The boards would also agree if this command did nothing, so Rest alone proves too little and
    // the pose has to differ as well.
    Session().SendCommand(Requests::MixCommand{});
    Rest();
    EXPECT_NE(Pose(), before);
}

TEST_F(PlaybackTest, ABoardThatNoShuffleHelpsOffersAnotherTry) {
    Begin(Hopeless, 1);
    Complaints.Expect("Can't mixing");
    // Hears only what is published while it lives, so it has to be there before the tap.
    LevelEnd end;
    // Taps the petard. The board is two by two cells, so no line of three fits into it, whatever
    // falls in.
    Play({{5, 1}, {5, 1}});
    AwaitWindow<StartGameWindowModel>();
    EXPECT_FALSE(end.HasCome);
}

TEST_F(PlaybackTest, BubblesAndApplesBreakAndFlyOff) {
    Begin(Fruit, 1);
    auto& goals = *DIContainerShell::Container().Resolve<GoalsView>();
    auto isLeft = [this](SlotType type) {
        return std::ranges::any_of(Board().chips, [type](auto* chip) { return chip->slotType() == type; });
    };
    // Taps the bomb, which has an apple on either side and the bubble right below it. Only the
    // plain apple may fly, hence the count of exactly one.
    Play({{5, 7}, {5, 7}});
    EXPECT_TRUE(PlayUntil([&] { return goals.AppleTweenCount() == 1; }, 1));
    Rest();
    EXPECT_FALSE(isLeft(SlotType::Bubble));
    EXPECT_TRUE(isLeft(SlotType::Apple)); // the wrapped one
}

TEST_F(PlaybackTest, AnIdlePlayerGetsAHintThatTheNextMoveEnds) {
    Begin(Plain, 1);
    auto isHinting = [this] { return !Field().HelpSlots().empty(); };
    // This wait and the next together put the hint within half a second of HelpDelay, on either
    // side.
    EXPECT_FALSE(PlayUntil(isHinting, GameM3Settings::HelpDelay - 0.5));
    ASSERT_TRUE(PlayUntil(isHinting, 1));
    SceneObject& leaning = Field().HelpSlots().back()->Transform();
    glm::vec3 rest = leaning.LocalPosition();
    EXPECT_TRUE(PlayUntil([&] { return glm::distance(leaning.LocalPosition(), rest) > 12; }, 0.3));

    Play(*AnyMove());
    Rest();
    EXPECT_FALSE(isHinting());
    // Rest ended with a stretch of quiet frames after the move, so the full delay counted from
    // here is ample for the next hint.
    EXPECT_TRUE(PlayUntil(isHinting, GameM3Settings::HelpDelay));
}

TEST_F(PlaybackTest, ALevelCanBeLeftAtAnyMomentOfAMove) {
    Begin(Plain, 1);
    // Nine rounds, broken off after 5, 20 and so on up to 125 frames. The step is odd, so a
    // rainbow meets a rainbow and a bomb by turns.
    for (int frames = 5; frames < 140 && !HasFailure(); frames += 15) {
        SCOPED_TRACE(frames);
        Give(SlotType::Rainbow, Index2D{5, 6});
        Give(frames % 2 ? SlotType::Rainbow : SlotType::Bomb, Index2D{6, 6});
        Play({{5, 6}, {6, 6}});
        for (int frame = 0; frame < frames; ++frame) PlayFrame();

        // Enters the level without quitting the game, so the change of level itself has to clear
        // the effects of the broken move. They are looked for before the new board is awaited, as
        // they might run out unseen during the wait.
        LevelDeeds::Enter(*this, LevelStart::Of(1));
        EXPECT_THAT(Scenes::FindComponents<AnimatedEffectController>(), IsEmpty());
        AwaitBoard();
        Rest();
    }
}

TEST_F(PlaybackTest, MatchesSoundHigherUntilTheNextSwap) {
    Begin(Plain, 1);
    for (int i = 0; i < 6; ++i) {
        EventsBus::Publish(GameAudioEffectEvent{AudioClipNames::IncrementableChipExplison, 3});
        if (i == 3) EventsBus::Publish(SwapSlotsEvent{});
    }
    std::string steps;
    // The step is the last character of the log line that names the clip.
    for (const std::string& line : LogLines::Take())
        if (line.find("chip_expl_") != line.npos) steps += line.back();
    // The first four sound 0, 1, 2 and 2, since the pitch stops rising at 2; the swap after the
    // fourth sends the last two back to 0 and 1.
    EXPECT_EQ(steps, "012201");
}

TEST_F(PlaybackTest, TheBoardIsGrabbedForAnEffectThatBendsIt) {
    Begin(Plain, 1);
    // Emptied first, so that a texture found below comes from the effect, and again at the end, as
    // the property is global and would outlive this test.
    GlobalProperties().SetTexture("_GrabTexture", nullptr);
    SceneObject::Create("Wave").Add<DistortionEffectStarter>();
    EXPECT_TRUE(GlobalProperties().GetTexture("_GrabTexture"));
    GlobalProperties().SetTexture("_GrabTexture", nullptr);
}

TEST_F(PlaybackTest, TheBoardFadesAsOnePicture) {
    Begin(Plain, 1);
    auto& field = dynamic_cast<GameWorkedGameFieldView&>(Field());
    field.Hide();
    // Kept as a handle because the last check asks whether the snapshot is gone.
    Handle<SpriteRenderer> snapshot = Scenes::FindNamed("Snapshot")->Get<SpriteRenderer>();
    PlayFor(GameM3Settings::HideFieldTime / 2);
    EXPECT_THAT(snapshot->Alpha(), testing::AllOf(Gt(0), Lt(1)));
    EXPECT_TRUE(snapshot->IsVisible());
    // The chips' own sprites must be off while the snapshot fades, or they would show through it.
    EXPECT_FALSE(field.SlotViews().GetItem({5, 5})->Transform().GetInChildren<SpriteRenderer>()->IsVisible());
    EXPECT_TRUE(
        PlayUntil([&] { return !snapshot && !field.Object().IsActive(); }, GameM3Settings::HideFieldTime));
}

} // namespace
} // namespace Tallow
